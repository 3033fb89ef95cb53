import QtQuick
import Engine
import Core
import Windows
import Slots

Zombie {
    id: game

    width: 1316
    height: 756
    place: Qt.point(0, -25)
    visible: false
    cells: reels
    winLines: lines
    banner: banner
    won: won.value
    superSpeed: superSpeed

    SlotWindow {
        id: frame

        slot: game
        hint: "Ba cột đầu có ba hình giống nhau trên một hàng hay đường chéo là thắng. "
              + "Ô giữa của hai cột cuối là hệ số nhân thưởng."

        Picture {
            width: 862
            height: 608
            source: "qrc:/Slots/zombie/art/frame.svg"
        }
        PotAmount {
            x: 221
            y: 22
            width: 420
            height: 76
            game: game.code
            caption: "Hũ "
            bet: game.levels.bet
            fontSize: 56
            horizontalAlignment: Text.AlignHCenter
        }
        SlotReels {
            id: reels

            x: 30
            y: 124
            cell: Qt.size(150, 150)
            gap: 6
            speed: 3000
            faster: 0
            pauses: superSpeed.checked ? [0.12, 0, 0, 0, 0, 0.28]
                                       : [0.12, 0.25, 0.25, 0.25, 0.25, 0.28]
            art: "qrc:/Slots/zombie/art"
            symbols: 7
            factorColumns: 2
            factors: 4
            apart: 28
        }
        WinLines {
            id: lines

            anchors.fill: reels
            game: game
            cells: reels
            leftSide: []
            rightSide: []
        }
        Item { id: great; x: 868; y: -14; width: 404; height: 194 }
        WinBanner { id: banner; over: great; box: won; ground: frame.behind }

        Column {
            x: 876
            width: parent.width - x
            spacing: 12

            SlotFigure {
                id: won

                width: parent.width
                height: 172
                caption: "Thắng"
                value { y: 50; height: 110; fontSize: 76 }
            }
            BetLevelButtons {
                game: game
                mayChoose: !game.playing
                levels: game.levels
                buttonWidth: 384 / Math.max(3, levels.amounts.length) - 8
            }
            Toggle { id: superSpeed; text: "Nhanh"; enabled: !game.playing }
            Row {
                spacing: 8

                AutoButton {
                    anchors.verticalCenter: parent.verticalCenter
                    width: 204
                    game: game
                }
                SpinButton { width: 164; game: game }
            }
        }
    }
}
