pragma ComponentBehavior: Bound

import QtQuick
import Table

SeatsElement {
    id: seats

    // For each spot, the player's own first: where it is, to which side (1 is the right) his cards
    // lie, the way from one open card to the next, and how much room they have; where players bet,
    // the places of their chips and cards and the size of these too; and how much is told of a
    // balance.
    property var spots
    required property Item ground
    property string back: "qrc:/Table/art/cards/back.svg"
    property real backWidth: 80
    property real seatSize: 1
    property bool hasNumberedAvatars

    signal pressed(seat: Seat)

    Repeater {
        model: seats.spots

        Seat {
            id: seat

            home: seats.spots[seat.spot].at
            ground: seats.ground
            back: seats.back
            backWidth: seats.backWidth
            scale: seats.seatSize
            side: seats.spots[seat.spot].side
            fan: seats.spots[seat.spot].fan
            room: seats.spots[seat.spot].room
            betAt: seats.spots[seat.spot].bet ?? Qt.point(0, 0)
            cardsBy: seats.spots[seat.spot].cards ?? Qt.point(0, 0)
            cardSize: seats.spots[seat.spot].size ?? 0.75
            hasNumberedAvatars: seats.hasNumberedAvatars
            amounts: seats.spots[seat.spot].amounts ?? SeatElement.Short
            onPressed: seats.pressed(seat)
        }
    }
}
