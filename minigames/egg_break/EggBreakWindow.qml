import QtQuick
import Engine
import Core
import Windows
import MiniGames

EggBreak {
    id: game

    width: 1200
    height: 640
    place: Qt.point(0, 72) // over a table the cards in the hand can be read
    visible: false
    banner: banner
    eggs: ({
        [EggBreak.Nest.First]: first,
        [EggBreak.Nest.Second]: second,
        [EggBreak.Nest.Third]: third,
        [EggBreak.Nest.Fourth]: fourth,
        [EggBreak.Nest.Fifth]: fifth
    })

    component NestEgg: Egg {
        required property int nest

        place: Qt.point(284 * (nest - 2), -43)
        scaling: Qt.point(1.15, 1.15)
    }

    WindowFrame {
        id: frame

        game: game
        hasDivider: false // there lies the pot
        guide: "Chọn mức cược rồi đập một quả trứng. Phần thưởng trong quả đó là của bạn, "
               + "quà trong bốn quả còn lại chỉ để minh họa.\n"
               + "• Đập ra hũ là nhận cả hũ."
        historyNone: "Bạn chưa đập quả trứng nào"

        Surface {
            anchors.horizontalCenter: parent.horizontalCenter
            y: -22
            width: 440
            height: 64
            radius: height / 2
            line: Theme.gold
            lineWidth: 3
            colors: [Theme.panel, Theme.night]

            PotAmount {
                anchors.fill: parent
                game: game.code
                caption: "Hũ "
                fontSize: Theme.heading
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Label {
            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 46 }
            height: 48
            visible: !game.playing
            text: "Chọn một quả trứng"
        }
        Item {
            anchors { centerIn: parent; verticalCenterOffset: -60 }
            width: 1500
            height: 600
            scale: 0.78

            NestEgg { id: first; nest: 0; onClicked: game.strike(nest) }
            NestEgg { id: second; nest: 1; onClicked: game.strike(nest) }
            NestEgg { id: third; nest: 2; onClicked: game.strike(nest) }
            NestEgg { id: fourth; nest: 3; onClicked: game.strike(nest) }
            NestEgg { id: fifth; nest: 4; onClicked: game.strike(nest) }
        }
        BetLevelButtons {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            mayChoose: !game.playing
            game: game
            levels: game.levels
        }
        Item { id: great; y: 318; width: parent.width; height: 186 } // below the sums on the eggs
        WinBanner { id: banner; over: great; ground: frame.behind }
    }
}
