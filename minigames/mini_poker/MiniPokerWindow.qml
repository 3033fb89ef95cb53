import QtQuick
import Engine
import Core
import Windows
import MiniGames

MiniPoker {
    id: game

    width: 1030
    height: 700
    place: Qt.point(0, 84) // over a table the cards in the hand can be read
    visible: false
    fast: fast
    banner: banner
    reels: ({
        [MiniPoker.Place.First]: first,
        [MiniPoker.Place.Second]: second,
        [MiniPoker.Place.Third]: third,
        [MiniPoker.Place.Fourth]: fourth,
        [MiniPoker.Place.Fifth]: fifth
    })

    component CardReel: Reel { width: 160; height: 224; speed: 1800 }

    WindowFrame {
        id: frame

        game: game
        guide: "Chọn mức cược rồi quay. Năm lá càng mạnh, thắng càng lớn.\n"
               + "• Thùng phá sảnh lớn (10 đến A cùng chất) là nổ hũ: bạn nhận cả hũ của mức cược.\n"
               + "• Sau đó là thùng phá sảnh, tứ quý, cù lũ, thùng, sảnh, sám cô, thú (hai đôi) và "
               + "đôi J trở lên."

        PotAmount {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 420
            height: 60
            game: game.code
            caption: "Hũ "
            bet: game.levels.bet
            fontSize: Theme.title
            horizontalAlignment: Text.AlignHCenter
        }
        Surface {
            anchors.centerIn: row
            width: row.width + 28
            height: row.height + 28
            radius: Theme.radius
            line: Theme.gold
            lineWidth: 4
            colors: [Theme.night, Theme.room]
        }
        Row {
            id: row

            anchors.horizontalCenter: parent.horizontalCenter
            y: 102
            spacing: 10

            CardReel { id: first }
            CardReel { id: second }
            CardReel { id: third }
            CardReel { id: fourth }
            CardReel { id: fifth }
        }
        Label {
            id: message

            anchors { horizontalCenter: parent.horizontalCenter; top: row.bottom; topMargin: 26 }
            width: 640
            height: 56
            text: game.message
            flatLines: 1
            color: Theme.textSoft
            horizontalAlignment: Text.AlignHCenter
        }
        BetLevelButtons {
            anchors { left: parent.left; bottom: parent.bottom }
            buttonWidth: Math.min(120, tools.x / game.levels.amounts.length - spacing)
            game: game
            levels: game.levels
        }
        // Over the bets while it plays, but not over what ends auto-play.
        Item {
            id: great

            x: -10
            y: 350
            width: game.playing ? tools.x + auto.x - 8 - x : 818
            height: game.playing ? 202 : 96
        }
        Row {
            id: tools

            anchors { right: spin.left; rightMargin: 12; bottom: parent.bottom }
            spacing: 28

            Toggle { id: fast; text: "Nhanh" }
            Button {
                id: auto

                implicitWidth: 150
                enabled: game.autoSpin || (game.levels.bet > 0 && !game.ending)
                text: game.autoSpin ? "Dừng" : "Tự quay"
                stakes: !game.autoSpin
                face: game.autoSpin ? Theme.redFace : Theme.quietFace
                onClicked: game.changeAutoSpin()
            }
        }
        RoundButton {
            id: spin

            anchors { right: parent.right; bottom: parent.bottom }
            width: 150
            enabled: !game.playing && game.levels.bet > 0
            onClicked: game.spin()
        }
        // What has been won lies open above it, and for a small win the controls below it.
        Item {
            id: between

            anchors { horizontalCenter: parent.horizontalCenter; top: row.bottom; topMargin: 18 }
            width: 460
            height: 100
        }
        WinBanner { id: banner; over: great; box: between; ground: frame.behind }
    }
}
