pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Windows

// The bets of a game side by side.
Row {
    id: row

    required property BetLevels levels
    property FloatingGame game // one that the server has refused its bets can ask again
    property bool mayChoose: true
    property real buttonWidth: 120

    function shortened(amount) {
        return amount % 1000 ? amount.toString() : amount / 1000 + "K"
    }

    width: Math.max(implicitWidth, 3 * buttonWidth + 2 * spacing) // before they come there is room for three
    height: Theme.touch
    spacing: 8

    Label {
        width: 196
        height: Theme.touch
        visible: again.visible
        text: "Không tải được mức cược"
        fontSize: Theme.small
        wrapMode: Text.Wrap
    }
    Button {
        id: again

        implicitWidth: 172
        visible: !!row.game?.refused && !row.levels.amounts.length
        text: "Thử lại"
        onClicked: row.game.askAgain()
    }
    Repeater {
        model: row.levels.amounts

        Button {
            required property int index
            required property int modelData
            readonly property bool chosen: index === row.levels.chosen // and seen also while it is played for

            implicitWidth: row.buttonWidth
            captionMargin: 6
            smallest: Theme.smallest
            text: row.levels.captions[index] || row.shortened(modelData)
            face: chosen ? Theme.goldFace : Theme.quietFace
            enabled: row.mayChoose || chosen
            stakes: true // it decides how much
            onClicked: {
                if (row.mayChoose)
                    row.levels.choose(index)
            }
        }
    }
}
