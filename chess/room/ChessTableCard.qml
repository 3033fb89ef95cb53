pragma ComponentBehavior: Bound

import QtQuick
import Engine

// A board in its room: who plays, for how much, and how long they may think.
ButtonElement {
    id: card

    required property var table
    property bool awaited // it was tapped, and its card will open

    Item {
        id: wood

        readonly property real natural: 2.453 * height // wide
        readonly property real spare: Math.max(0, width - natural) // seats stay in the middle of their halves

        anchors { fill: parent; margins: 8 }
        scale: card.touch.pressed || card.awaited ? 0.97 : 1

        Repeater { // two halves, as wide as the card needs them; the terms lie on the joint
            model: 2

            Picture {
                id: half

                required property int index

                width: wood.natural
                height: wood.height
                filled: wood.width / 2 / wood.natural
                mirrored: half.index
                transform: Scale { origin.x: wood.width / 2; xScale: half.index ? -1 : 1 }
                source: "qrc:/Chess/room/art/board.svg"
            }
        }
        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            y: wood.height * 20 / 270
            width: 236
            height: wood.height * 222 / 270
            source: "qrc:/Chess/room/art/terms.svg"
        }
    }
    ChessSeat {
        anchors { left: parent.left; leftMargin: 20 + wood.spare / 4; verticalCenter: parent.verticalCenter }
        player: card.table.players?.[0]
        taken: card.table.taken > 0
    }
    ChessSeat {
        anchors { right: parent.right; rightMargin: 20 + wood.spare / 4; verticalCenter: parent.verticalCenter }
        player: card.table.players?.[1]
        taken: card.table.taken > 1
    }
    Column {
        id: terms

        anchors { centerIn: parent; verticalCenterOffset: -7 }
        width: 216
        opacity: card.awaited ? 0 : 1

        Behavior on opacity { NumberAnimation { duration: 200 } }

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 6

            Picture {
                anchors.verticalCenter: parent.verticalCenter
                visible: card.table.isLocked
                width: 30
                height: 30
                source: "qrc:/Engine/art/icons/lock.svg"
            }
            Label {
                width: Math.min(implicitWidth, 170)
                text: card.table.name || "Bàn " + card.table.id
                color: Theme.textSoft
                fontSize: Theme.small
                flatLines: 1
            }
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 8

            Picture {
                anchors.verticalCenter: parent.verticalCenter
                width: 44
                height: 44
                source: "qrc:/Engine/art/coin.svg"
            }
            Label {
                text: card.table.bet
                color: Theme.gold
                fontSize: Theme.heading
                weight: Font.ExtraBold
            }
        }
        Label {
            width: parent.width
            text: card.table.game ?? ""
            fontSize: 28
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            width: parent.width
            text: card.table.move ?? ""
            fontSize: 28
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            width: parent.width
            text: card.table.isPlaying ? "Đang đấu" : "Đang chờ"
            color: card.table.isPlaying ? Theme.textSoft : Theme.good
            fontSize: Theme.small
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Spinner {
        anchors.centerIn: terms
        visible: card.awaited
        opacity: 1 - terms.opacity
    }
}
