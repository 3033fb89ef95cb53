pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Betting

// The chips, one of which each tap on a picture lays down, and an amount of the player's own.
Row {
    id: chips

    required property BauCua game
    property bool typing: false
    readonly property var amounts: [1000, 5000, 10000, 50000, 100000, 1000000, 10000000]
    readonly property bool isOther: typing || !amounts.includes(game.chip)

    signal otherClicked

    function shortened(amount) {
        const unit = amount >= 1000000 ? 1000000 : amount >= 1000 ? 1000 : 1
        const count = Math.floor(amount * 10 / unit) / 10
        return count + (unit === 1 ? "" : unit === 1000 ? "K" : "M")
    }

    Repeater {
        model: chips.amounts

        ButtonElement {
            id: chip

            required property int modelData
            readonly property bool chosen: !chips.isOther && modelData === chips.game.chip

            width: 108
            height: 116
            stakes: true // it decides how much
            onClicked: chips.game.chooseChip(modelData)

            Surface {
                anchors { fill: parent; margins: 1 }
                visible: chip.chosen
                radius: Theme.radius
                line: Theme.gold
                lineWidth: 4
                colors: [Theme.panelLine, Theme.panel]
            }
            SumChip {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 2
                width: 84
                height: 84
                sum: chip.modelData
            }
            Label {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
                height: 44
                text: chips.shortened(chip.modelData)
                color: chip.chosen ? Theme.goldLight : Theme.text
                fontSize: 34
                weight: Font.ExtraBold
            }
        }
    }
    Button {
        implicitWidth: 112
        implicitHeight: 116
        text: chips.isOther && !chips.typing && chips.game.chip ? chips.shortened(chips.game.chip)
                                                                : "Khác"
        face: chips.isOther ? Theme.goldFace : Theme.quietFace
        onClicked: chips.otherClicked()
    }
}
