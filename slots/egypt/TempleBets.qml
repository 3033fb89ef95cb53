pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Slots

// The gates of the temple, one for each bet. Behind them the game begins.
Element {
    id: gates

    required property EgyptTemple game

    signal chosen

    function enter() {
        visible = false
        chosen()
    }

    width: 1706
    height: 960
    touch.draggable: true

    Connections {
        target: gates.game
        function onBetsOpened() { gates.visible = true }
    }
    Backdrop { touch.draggable: true; source: "qrc:/Slots/egypt/art/temple.svg" } // nothing behind it is meant
    Corners {
        outermost: 46

        IconButton { x: 32; icon: "back"; onClicked: gates.game.close() }
        ChipPlate { x: 148; y: 18 }
    }
    Surface {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 24
        width: 680
        height: 164
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 4
        colors: [Theme.panel, Theme.night]

        Label {
            width: parent.width
            height: 100
            text: "Slot Machine"
            color: Theme.gold
            fontSize: 64
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            y: 92
            width: parent.width
            height: 56
            text: "Chọn mức cược mỗi dòng"
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 210
        spacing: Theme.padding

        Repeater {
            model: gates.game.levels.amounts

            ButtonElement {
                id: gate

                required property int index
                required property int modelData

                width: Math.min(320, 1674 / gates.game.levels.amounts.length - Theme.padding)
                height: 520
                stakes: true // it decides how much
                onClicked: {
                    gates.game.playFor(index)
                    gates.enter()
                }

                Face {
                    anchors.fill: parent
                    radius: 40
                    colors: Theme.goldFace
                    pressed: gate.touch.pressed
                }
                Surface {
                    anchors { fill: parent; margins: 16; bottomMargin: 30 }
                    radius: 28
                    line: Theme.goldDark
                    lineWidth: 4
                    colors: [Theme.room, Theme.night]
                }
                Picture {
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 36
                    width: 220
                    height: 220
                    source: `qrc:/Slots/egypt/art/${7 - (gate.index & 3)}.svg`
                }
                Label {
                    y: 262
                    width: parent.width
                    height: 110
                    text: gate.modelData < 1000 ? gate.modelData : gate.modelData / 1000 + "K"
                    color: Theme.gold
                    fontSize: 84
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
                Label {
                    y: 372
                    width: parent.width
                    height: 44
                    text: "Hũ"
                    color: Theme.textSoft
                    horizontalAlignment: Text.AlignHCenter
                }
                PotAmount {
                    x: 24
                    y: 410
                    width: parent.width - 48
                    height: 60
                    game: gates.game.code
                    bet: gate.modelData
                    fontSize: 40
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
    Surface {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 360
        visible: !gates.game.levels.amounts.length
        width: 680
        height: 220
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 2
        colors: [Theme.panel, Theme.night]

        // Most answers come before it is seen.
        NumberAnimation on opacity { from: 0; to: 1; duration: 500; easing.type: Easing.InExpo }

        BetsState { game: gates.game }
    }
    Button {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 770
        width: 420
        text: "Chơi thử"
        face: Theme.quietFace
        onClicked: {
            gates.game.tryOut()
            gates.enter()
        }
    }
}
