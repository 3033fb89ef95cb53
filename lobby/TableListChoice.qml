import QtQuick
import Engine

// A slider whose bubble says what is chosen, between two buttons for a step each.
Element {
    id: choice

    property alias caption: caption.text
    readonly property alias slider: slider
    readonly property alias bubble: bubble
    readonly property alias amount: amount

    signal stepped(int by)

    height: 220

    Label {
        id: caption

        anchors.bottom: row.bottom
        height: Theme.touch
    }
    Row {
        id: row

        anchors { right: parent.right; bottom: parent.bottom }

        IconButton { icon: "minus"; onClicked: choice.stepped(-1) }
        Slider {
            id: slider

            width: 640

            Element {
                id: knob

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
                }
            }
        }
        IconButton { icon: "plus"; onClicked: choice.stepped(1) }
    }
}
