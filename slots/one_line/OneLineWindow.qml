import QtQuick
import Engine
import Core
import Windows
import Slots

OneLine {
    id: game

    width: 1030
    height: 736
    place: Qt.point(0, 0)
    visible: false
    cells: reels
    winLines: line
    banner: banner
    won: won.value

    SlotWindow {
        id: frame

        slot: game
        hint: "Hai hình giống nhau là thắng, riêng sao và chanh cần đủ ba.\nNằm ở ô nào cũng tính."

        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 966
            height: 420
            source: "qrc:/Slots/one_line/art/frame.svg"
        }
        PotAmount {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 14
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

            anchors.horizontalCenter: parent.horizontalCenter
            y: 122
            columns: 3
            rows: 1
            cell: Qt.size(248, 248)
            gap: 24
            speed: 2600
            pauses: [0.3, 0.4, 0.5, 0.2]
            art: "qrc:/Slots/one_line/art"
            symbols: 8
        }
        WinLines {
            id: line

            anchors.fill: reels
            game: game
            cells: reels
            leftSide: []
            rightSide: []
        }
        Item { id: great; x: game.playing ? -6 : 388; y: 402; width: game.playing ? 628 : 234; height: 190 }
        WinBanner { id: banner; over: great; box: won; ground: frame.behind }

        Row {
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
            spacing: 12

            BetLevelButtons {
                anchors.verticalCenter: parent.verticalCenter
                game: game
                mayChoose: !game.playing
                levels: game.levels
                buttonWidth: 384 / Math.max(3, levels.amounts.length) - 8
            }
            SlotFigure {
                id: won

                anchors.verticalCenter: parent.verticalCenter
                width: 232
                caption: "Thắng"
            }
            AutoButton { anchors.verticalCenter: parent.verticalCenter; width: 170; game: game }
            SpinButton { width: 150; game: game }
        }
    }
}
