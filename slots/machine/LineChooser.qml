pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Slots

// Which lines the player plays.
PopUp {
    id: chooser

    required property LineChoice lines
    property int first: 1 // the number of the first line

    closable: true
    cardWidth: 1180
    cardHeight: 860
    title: "Chọn dòng"

    Grid {
        anchors.horizontalCenter: parent.horizontalCenter
        columns: 5
        spacing: Theme.gap

        Repeater {
            model: chooser.lines.states.length

            Button {
                required property int index

                implicitWidth: 200
                text: index + chooser.first
                face: chooser.lines.states[index] ? Theme.goldFace : Theme.quietFace
                onClicked: chooser.lines.toggle(index)
            }
        }
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        spacing: Theme.gap

        component Some: Button {
            property int lines

            implicitWidth: 240
            face: Theme.greenFace
            onClicked: chooser.lines.choose(lines)
        }

        Some { text: "Tất cả"; lines: LineChoice.All }
        Some { text: "Dòng chẵn"; lines: LineChoice.Even }
        Some { text: "Dòng lẻ"; lines: LineChoice.Odd }
        Some { text: "Bỏ chọn"; lines: LineChoice.None }
    }
}
