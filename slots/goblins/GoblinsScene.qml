import QtQuick
import Slots

Goblins {
    id: game

    width: 1706
    height: 960
    cells: reels
    winLines: lines
    banner: stage.banner
    won: stage.won
    ticker: stage.ticker
    goldRush: rush

    SlotStage {
        id: stage

        game: game
        bonus: rush
        backdrop: "qrc:/Slots/goblins/art/cave.svg"
        frame: "qrc:/Slots/goblins/art/frame.svg"
        lights: "qrc:/Slots/goblins/art/lights.svg"

        SlotReels {
            id: reels

            x: 343
            y: 196
            art: "qrc:/Slots/goblins/art"
            symbols: 8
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
    GoldRushView { id: rush }
}
