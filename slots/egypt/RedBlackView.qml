pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Slots

RedBlack {
    id: game

    width: 1706
    height: 960
    z: 110 // above a page that the player may be reading
    total: panel.total
    choices: eggs

    BonusPanel {
        id: panel

        bonus: game
        title: "Trứng đỏ đen"

        Element {
            id: eggs

            width: parent.width
            height: parent.height

            Repeater {
                model: 4

                ButtonElement {
                    id: egg

                    required property int index
                    readonly property bool open: index === game.open

                    x: 80 + index * 372
                    y: 36
                    width: 320
                    height: 500
                    enabled: game.mayPick
                    onClicked: game.pick(index)

                    Picture {
                        width: 320
                        height: 406
                        source: `qrc:/Slots/egypt/art/${!egg.open ? "egg" : game.black ? "black" : "red"}.svg`
                    }
                    Label {
                        y: 410
                        width: parent.width
                        height: 90
                        visible: egg.open
                        text: game.found
                        color: game.black ? Theme.redFace[0] : Theme.gold
                        fontSize: 72
                        weight: Font.ExtraBold
                        fontSizeMode: Text.HorizontalFit
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
        }
        Label {
            y: 470
            width: parent.width
            height: 60
            visible: game.mayPick
            text: "Trứng đỏ: có thưởng, được chọn tiếp. Trứng đen: dừng lại."
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
