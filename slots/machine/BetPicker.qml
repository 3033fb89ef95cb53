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
    cardHeight: 620
    title: "Chọn mức cược mỗi dòng"

    Connections {
        target: picker.game
        function onBetsOpened() { picker.open() }
    }
    Row {
        id: bets

        readonly property int count: picker.game.levels.amounts.length

        anchors.horizontalCenter: parent.horizontalCenter
        spacing: Theme.gap

        Repeater {
            model: picker.game.levels.amounts

            ButtonElement {
                id: bet

                required property int index
                required property int modelData
                readonly property bool isTrial: index === picker.game.trialLevel
                readonly property bool chosen: modelData === picker.game.bet && isTrial === picker.game.trial
                readonly property int keptBet: isTrial ? 0 : picker.game.keptBet
                readonly property var face: chosen ? Theme.goldFace
                                           : picker.game.trial && !isTrial ? Theme.greenFace : Theme.quietFace

                width: Math.min(290, (picker.cardWidth - 64 + Theme.gap) / bets.count - Theme.gap)
                height: 320
                enabled: !keptBet || modelData === keptBet
                stakes: !isTrial
                onClicked: {
                    picker.game.chooseBet(index)
                    picker.close()
                }

                Face {
                    id: body

                    anchors.fill: parent
                    colors: bet.enabled ? bet.face : Theme.offFace
                    pressed: bet.touch.pressed
                }
                Label {
                    y: bet.isTrial ? 40 : 0 // no pot is won by trying
                    width: parent.width
                    height: 170
                    text: bet.modelData.toLocaleString(Qt.locale("en"), "f", 0)
                    color: body.colors[4]
                    fontSize: 64
                    weight: Font.ExtraBold
                    fontSizeMode: Text.HorizontalFit
                    horizontalAlignment: Text.AlignHCenter
                }
                Label {
                    y: bet.isTrial ? 190 : 150
                    width: parent.width
                    height: 60
                    text: bet.isTrial ? "Chơi thử" : picker.game.trial ? "Chơi thật" : "Hũ"
                    color: body.colors[4]
                    horizontalAlignment: Text.AlignHCenter
                }
                Surface {
                    x: 16
                    y: 214
                    visible: !bet.isTrial
                    width: parent.width - 32
                    height: 72
                    radius: 18
                    colors: [Theme.night, Theme.panelDark]

                    PotAmount {
                        anchors.fill: parent
                        game: picker.game.code
                        caption: picker.game.trial ? "Hũ " : ""
                        bet: bet.modelData
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
        }
    }
    BetsState { visible: !bets.count; game: picker.game }
    ChipPlate { id: chips; visible: bets.count > 0; anchors { left: bets.left; verticalCenter: tryOut.verticalCenter } }
    Label {
        anchors { left: chips.right; right: tryOut.left; margins: Theme.gap; verticalCenter: tryOut.verticalCenter }
        height: tryOut.height
        visible: picker.game.keptBet > 0
        text: "Lượt miễn phí giữ nguyên mức cược.\nHết lượt mới đổi được."
        color: Theme.goldLight
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
    Button {
        id: tryOut

        anchors { right: bets.right; bottom: parent.bottom }
        visible: picker.game.trialLevel < 0 && bets.count > 0
        text: "Chơi thử"
        face: picker.game.trial ? Theme.goldFace : Theme.quietFace
        onClicked: {
            picker.game.tryOut()
            picker.close()
        }
    }
}
