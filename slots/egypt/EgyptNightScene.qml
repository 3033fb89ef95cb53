import QtQuick
import Engine
import Slots

EgyptNight {
    id: game

    width: 1706
    height: 960
    cells: reels
    winLines: lines
    banner: stage.banner
    won: stage.won
    ticker: stage.ticker
    redBlack: eggs
    avatar: avatar
    nick: nick

    SlotStage {
        id: stage

        game: game
        bonus: eggs
        backdrop: "qrc:/Slots/egypt/art/night.svg"
        frame: "qrc:/Slots/egypt/art/frame.svg"
        lights: "qrc:/Slots/egypt/art/lights.svg"

        SlotReels {
            id: reels

            x: 343
            y: 196
            art: "qrc:/Slots/egypt/art"
            symbols: 7
        }
        WinLines {
            id: lines

            x: 297
            y: 196
            width: 1112
            height: 564
            game: game
            cells: reels
        }
        Avatar { id: avatar; x: 46; y: 500; width: 128; height: 128 }
        Surface {
            x: 8
            y: 646
            width: 204
            height: 60
            radius: height / 2
            line: Theme.gold
            lineWidth: 3
            colors: [Theme.panelDark, Theme.night]

            Label {
                id: nick

                anchors { fill: parent; leftMargin: Theme.gap; rightMargin: Theme.gap }
                color: Theme.goldLight
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
                flatLines: 1
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
    RedBlackView { id: eggs }
}
