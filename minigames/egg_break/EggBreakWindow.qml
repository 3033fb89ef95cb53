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

        place: Qt.point(284 * (nest - 2), -43)
        scaling: Qt.point(1.15, 1.15)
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
        NestEgg { id: first; parent: frame; nest: 0; onClicked: game.strike(nest) }
        NestEgg { id: second; parent: frame; nest: 1; onClicked: game.strike(nest) }
        NestEgg { id: third; parent: frame; nest: 2; onClicked: game.strike(nest) }
        NestEgg { id: fourth; parent: frame; nest: 3; onClicked: game.strike(nest) }
        NestEgg { id: fifth; parent: frame; nest: 4; onClicked: game.strike(nest) }
        BetLevelButtons {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            enabled: !game.playing
            levels: game.levels
        }
    }
}
