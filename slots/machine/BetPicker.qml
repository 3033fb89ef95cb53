pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Slots

// The bets with their pots, and trial play.
PopUp {
    id: picker

    required property LineSlot game

    closable: true
    cardWidth: 1300
    cardHeight: 520
    title: "Chọn mức cược mỗi dòng"

    Connections {
        target: picker.game
        function onBetsOpened() { picker.open() }
    }
    Row {
        anchors.centerIn: parent
        spacing: Theme.gap

        Repeater {
            model: picker.game.levels.amounts

            ButtonElement {
                id: bet

                required property int index
                required property int modelData
                readonly property bool isTrial: index === picker.game.trialLevel
                readonly property bool chosen: index === picker.game.levels.chosen
                                               && isTrial === picker.game.trial

                width: 290
                height: 320
                onClicked: {
                    picker.game.chooseBet(index)
                    picker.close()
                }

                Face {
                    anchors.fill: parent
                    colors: bet.chosen ? Theme.goldFace : bet.isTrial ? Theme.greenFace : Theme.quietFace
                    pressed: bet.touch.pressed
                }
                Label {
                    width: parent.width
                    height: 170
                    text: bet.modelData.toLocaleString(Qt.locale("en"), "f", 0)
                    color: bet.chosen ? Theme.textOnGold : Theme.text
                    fontSize: 64
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
                Label {
                    y: 150
                    width: parent.width
                    height: 60
                    text: bet.isTrial ? "Chơi thử" : "Hũ"
                    color: bet.chosen ? Theme.textOnGold : Theme.text
                    horizontalAlignment: Text.AlignHCenter
                }
                Surface {
                    visible: !bet.isTrial
                    x: 16
                    y: 214
                    width: parent.width - 32
                    height: 72
                    radius: 18
                    colors: [Theme.night, Theme.panelDark]

                    PotAmount {
                        anchors.fill: parent
                        game: picker.game.code
                        bet: bet.modelData
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
        }
    }
}
