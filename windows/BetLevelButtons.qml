pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Windows

// The bets of a game side by side.
Row {
    id: row

    required property BetLevels levels

    function shortened(amount) {
        return amount % 1000 ? amount.toString() : amount / 1000 + "K"
    }

    spacing: 8

    Repeater {
        model: row.levels.amounts

        Button {
            required property int index
            required property int modelData

            implicitWidth: 120
            text: row.levels.captions[index] || row.shortened(modelData)
            face: index === row.levels.chosen ? Theme.goldFace : Theme.quietFace
            onClicked: row.levels.choose(index)
        }
    }
}
