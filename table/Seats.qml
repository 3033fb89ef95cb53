pragma ComponentBehavior: Bound

import QtQuick
import Table

SeatsElement {
    id: seats

    // For each spot, the player's own first: where it is, to which side (1 is the right) his cards
    // lie, the way from one open card to the next, how much room they have, and how far the second
    // row of a long hand lies below the first, if there may be one; where players bet, the places of
    // their chips and cards and the size of these too; and how much is told of a balance.
    property var spots
    required property Item ground
    property string back: "qrc:/Table/art/cards/back.svg"
    property real backWidth: 80
    property real seatSize: 1
    property real resultWidth: 212 // of the plates that tell a result
    property bool areHandsOpen // then they lie as a spot's "open" says, where it has that
    property bool hasNumberedAvatars

    signal pressed(seat: Seat)

    Repeater {
        model: seats.spots

        Seat {
            id: seat

            readonly property var at: seats.spots[seat.spot]
            readonly property var cardsAt: seats.areHandsOpen && at.open || at

            home: at.at
            ground: seats.ground
            back: seats.back
            backWidth: seats.backWidth
            scale: seats.seatSize
            resultWidth: seats.resultWidth
            side: at.side
            fan: cardsAt.fan
            room: cardsAt.room
            below: cardsAt.below ?? 0
            betAt: at.bet ?? Qt.point(0, 0)
            cardsBy: cardsAt.cards ?? Qt.point(0, 0)
            cardSize: cardsAt.size ?? 0.75
            hasNumberedAvatars: seats.hasNumberedAvatars
            amounts: at.amounts ?? SeatElement.Short
            onPressed: seats.pressed(seat)
        }
    }
}
