import QtQuick
import Slots

Fish {
    id: game

    width: 1706
    height: 960
    cells: reels
    winLines: lines
    banner: stage.banner
    won: stage.won
    ticker: stage.ticker
    balloons: balloons

    SlotStage {
        id: stage

        game: game
        backdrop: "qrc:/Slots/fish/art/sea.svg"
        frame: "qrc:/Slots/fish/art/frame.svg"
        lights: "qrc:/Slots/fish/art/lights.svg"

        SlotReels {
            id: reels

            x: 343
            y: 196
            art: "qrc:/Slots/fish/art"
            symbols: 9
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
    }
    FirstSpinView { parent: stage; game: game; stage: stage }
    BalloonsView { id: balloons }
}
