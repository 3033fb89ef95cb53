pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Table

SeatElement {
    id: seat

    property int side: 1
    // To the right and down: from the middle of the seat to that of his bet, and from where his open
    // cards usually begin.
    property point betAt
    property point cardsBy
    property string back // of his cards
    property real backWidth
    required property Item ground // below the cards

    signal pressed

    readonly property real smallText: Theme.small / scale // as small as it may look

    anchor: Qt.point(0, 0)
    z: seat.said ? 1 : 0 // his bubble reaches over his neighbour
    width: 212
    height: 216
    avatar: avatar
    name: name
    balance: balance
    amount: amount
    stack: stack
    bet: bet
    openCards: openCards

    Picture {
        parent: seat.ground
        x: seat.x + (seat.width - width) / 2
        y: seat.y + avatar.y + (avatar.height - height) / 2
        visible: seat.inTurn
        width: 620
        height: 620
        source: "qrc:/Table/art/seat_light.svg"
    }
    Element {
        id: stack

        x: seat.side > 0 ? parent.width + 8 : -8 - width
        y: 28
        width: 80
        height: 112

        Item {
            anchors.fill: parent
            visible: seat.cards >= 0

            Repeater {
                model: 3

                Picture {
                    required property int index

                    anchors.centerIn: parent
                    width: seat.backWidth
                    height: parent.height
                    rotation: 7 * (index - 1)
                    source: seat.back
                }
            }
            Surface {
                anchors.centerIn: parent
                width: 68
                height: 68
                radius: 34
                line: Theme.gold
                lineWidth: 3
                colors: [Theme.panelDark]

                Label {
                    anchors.fill: parent
                    text: seat.cards
                    fontSize: Theme.heading
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
    Element {
        id: openCards

        anchors.verticalCenter: stack.verticalCenter
        anchors.verticalCenterOffset: (seat.fan.x ? 0 : 40) + seat.cardsBy.y
        x: (seat.side > 0 ? parent.width + 20 : -20 - width) + seat.cardsBy.x
        width: 160 * seat.cardSize / seat.scale // a card's
        height: 168
    }
    ButtonElement { anchors.fill: parent; onClicked: seat.pressed() }
    Avatar {
        id: avatar

        anchors.horizontalCenter: parent.horizontalCenter
        y: 8
        width: 116
        height: 116
        visible: seat.taken
    }
    Surface {
        anchors.fill: avatar
        visible: !seat.taken
        radius: width / 2
        line: Theme.gloss
        lineWidth: 3
        colors: [Theme.shadow]

        Picture {
            anchors.centerIn: parent
            width: 64
            height: 64
            opacity: 0.7
            source: "qrc:/Engine/art/icons/plus.svg"
        }
    }
    Picture {
        anchors.centerIn: avatar
        visible: seat.inTurn
        width: 150
        height: 150
        fill: Picture.Ring
        filled: seat.turnLeft
        tint: seat.turnLeft > 0.5 ? Theme.good : seat.turnLeft > 0.25 ? Theme.gold : Theme.bad
        source: "qrc:/Table/art/turn_ring.svg"
    }
    Surface {
        id: plate

        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        visible: seat.taken
        height: 82
        radius: 20
        line: seat.inTurn ? Theme.gold : Theme.panelLine
        lineWidth: seat.inTurn ? 4 : 2
        colors: [Theme.panel, Theme.panelDark]

        Label {
            id: name

            x: 8
            width: parent.width - 16
            height: 42
            fontSize: seat.smallText
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: balance

            anchors.bottom: parent.bottom
            width: parent.width
            height: 42
            fontSize: seat.smallText
            fontSizeMode: Text.HorizontalFit
            color: Theme.gold
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Surface {
        anchors { right: avatar.left; bottom: avatar.bottom; rightMargin: -16; bottomMargin: 36 }
        visible: seat.marker
        width: 56
        height: 56
        radius: 28
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.text]

        Label {
            anchors.fill: parent
            text: seat.marker
            color: Theme.textOnGold
            fontSize: Theme.small
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Picture {
        anchors { right: avatar.left; top: avatar.top; rightMargin: -36; topMargin: -8 }
        visible: seat.taken && seat.owner
        width: 52
        height: 52
        source: "qrc:/Table/art/owner.svg"
    }
    Badge {
        anchors { horizontalCenter: avatar.right; top: avatar.top }
        visible: seat.secondsLeft
        text: seat.secondsLeft
    }
    ChipPile {
        id: bet

        x: (seat.width - width) / 2 + seat.betAt.x
        y: (seat.height - height) / 2 + seat.betAt.y
        textSize: seat.smallText
    }
    Surface {
        id: noted

        anchors { horizontalCenter: avatar.horizontalCenter; bottom: plate.top; bottomMargin: -4 }
        visible: seat.note
        width: parent.width
        height: note.text.includes("\n") ? 92 : 54
        radius: 20
        line: seat.luck > 0 ? Theme.gold : Theme.panelLine
        lineWidth: 3
        colors: [Theme.panel, Theme.night]

        Label {
            id: note

            anchors { fill: parent; leftMargin: 8; rightMargin: 8 }
            text: seat.result ? seat.note.replace("\n", " ") : seat.note
            color: seat.luck > 0 ? Theme.gold : seat.luck < 0 ? Theme.bad : Theme.text
            fontSize: Math.max(Theme.body, seat.smallText)
            weight: Font.ExtraBold
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Surface {
        id: result

        readonly property bool isShown: seat.result || amount.visible

        anchors.horizontalCenter: avatar.horizontalCenter
        y: noted.visible ? noted.y - height : avatar.y + (avatar.height - height) / 2
        width: parent.width
        height: noted.visible ? 92 : 132
        visible: isShown
        scale: isShown ? 1 : 0
        radius: 24
        line: seat.won ? Theme.gold : Theme.panelLine
        lineWidth: 4
        colors: [Theme.panel, Theme.night]

        Behavior on scale { NumberAnimation { duration: 250; easing.type: Easing.OutBack } }

        Label {
            x: 8
            width: parent.width - 16
            height: parent.height - (amount.visible ? amount.height + 8 : 0)
            text: seat.result
            fontSizeMode: Text.HorizontalFit
            color: seat.won ? Theme.gold : Theme.text
            fontSize: noted.visible ? Math.max(Theme.body, seat.smallText) : Theme.heading
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: amount

            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 8 }
            height: noted.visible ? 40 : 50
            visible: false
            color: text.startsWith("-") ? Theme.bad : text === "+0" ? Theme.textSoft : Theme.good
            fontSize: Math.max(Theme.body, seat.smallText)
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
            fontSizeMode: Text.HorizontalFit
        }
    }
    Picture {
        id: emoticon

        anchors.centerIn: avatar
        visible: false
        width: 130
        height: 130
        source: seat.emoticon

        SequentialAnimation {
            objectName: "Emoticon"

            PropertyAction { target: emoticon; property: "visible"; value: true }
            NumberAnimation {
                target: emoticon; property: "scale"
                from: 1; to: 1.2; duration: 4000; easing.type: Easing.OutBounce
            }
            PropertyAction { target: emoticon; property: "visible"; value: false }
        }
    }
    Surface {
        readonly property real belowButtons: // of the table
            seat.height / 2 + (Theme.touch - seat.y - seat.height / 2) / seat.scale

        x: seat.side > 0 ? avatar.x + avatar.width : avatar.x - width
        y: Math.max(avatar.y + avatar.height / 2 - height, belowButtons)
        visible: seat.said
        width: said.width + 48
        height: said.height + 28
        radius: 28
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.text]

        Label {
            id: said

            anchors.centerIn: parent
            width: Math.min(implicitWidth, 420)
            text: seat.said
            color: Theme.textOnGold
            wrapMode: Text.Wrap
        }
    }
}
