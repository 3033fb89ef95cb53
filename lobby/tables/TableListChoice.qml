import QtQuick
import Engine
import Lobby

// A slider whose bubble says what is chosen, between two buttons for a step each.
TableChoice {
    id: choice

    property alias caption: caption.text
    property bool isOpen: true
    readonly property real controlsAt: row.x + 14 // the face of the first one

    height: 220
    slider: slider
    bubble: bubble
    text: amount

    Label {
        id: caption

        anchors.bottom: row.bottom
        height: Theme.touch
    }
    Row {
        id: row

        anchors { right: parent.right; bottom: parent.bottom }

        IconButton { icon: "minus"; everyTap: true; onClicked: choice.moveOn(-1) }
        Slider {
            id: slider

            width: 600

            Element {
                x: slider.position * (slider.width - slider.height) + slider.height / 2
                y: 24

                Element {
                    id: bubble

                    width: 240
                    height: 92

                    Picture { anchors.fill: parent; source: "qrc:/Lobby/art/bets/bubble.svg" }
                    Label {
                        id: amount

                        width: 232
                        height: 66
                        color: Theme.textOnGold
                        weight: Font.ExtraBold
                        horizontalAlignment: Text.AlignHCenter
                    }
                    LockMark {
                        anchors { horizontalCenter: parent.right; verticalCenter: parent.top }
                        anchors { horizontalCenterOffset: -6; verticalCenterOffset: 4 }
                        visible: !choice.isOpen
                    }
                }
            }
        }
        IconButton { icon: "plus"; everyTap: true; onClicked: choice.moveOn(1) }
    }
}
