import QtQuick
import Engine
import Core
import Windows
import MiniGames

EggBreak {
    id: game

    width: 1500
    height: 800
    place: Qt.point(0, 0)
    visible: false
    eggs: ({
        [EggBreak.Nest.First]: first,
        [EggBreak.Nest.Second]: second,
        [EggBreak.Nest.Third]: third,
        [EggBreak.Nest.Fourth]: fourth,
        [EggBreak.Nest.Fifth]: fifth
    })

    component NestEgg: Egg {
        required property int nest

        parent: frame
        place: Qt.point(284 * (nest - 2), -43)
        scaling: Qt.point(1.15, 1.15)
        onClicked: game.strike(nest)
    }

    WindowFrame {
        id: frame

        game: game
        guide: "Chọn mức cược rồi đập một quả trứng. Phần thưởng trong quả trứng đó là của bạn; "
               + "bốn quả còn lại cho thấy những gì bạn đã bỏ lỡ.\n"
               + "• Quả trứng có hũ trao cả hũ đang có.\n"
               + "• Cược càng cao, phần thưởng càng lớn và cơ hội nổ hũ càng nhiều."

        Surface {
            anchors.horizontalCenter: parent.horizontalCenter
            y: -18
            width: 480
            height: 76
            radius: height / 2
            line: Theme.gold
            lineWidth: 3
            colors: [Theme.panel, Theme.night]

            PotAmount {
                anchors.fill: parent
                game: game.code
                fontSize: Theme.title
                horizontalAlignment: Text.AlignHCenter
            }
        }
        NestEgg { id: first; nest: 0 }
        NestEgg { id: second; nest: 1 }
        NestEgg { id: third; nest: 2 }
        NestEgg { id: fourth; nest: 3 }
        NestEgg { id: fifth; nest: 4 }
        BetLevelButtons {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            enabled: !game.playing
            levels: game.levels
        }
    }
}
