pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Slots

// A switch for each line, and quick choices among them.
Column {
    id: buttons

    required property LineChoice lines

    spacing: Theme.gap

    Grid {
        columns: 5
        spacing: Theme.gap

        Repeater {
            model: buttons.lines.states.length

            Button {
                required property int index

                implicitWidth: (buttons.width - 4 * Theme.gap) / 5
                text: index + buttons.lines.first
                face: buttons.lines.states[index] ? Theme.goldFace : Theme.quietFace
                onClicked: buttons.lines.toggle(index)
            }
        }
    }
    Row {
        spacing: Theme.gap

        component Some: Button {
            property int lines

            implicitWidth: (buttons.width - 3 * Theme.gap) / 4
            face: Theme.quietFace
            onClicked: buttons.lines.choose(lines)
        }

        Some { text: "Dòng lẻ"; lines: LineChoice.Odd }
        Some { text: "Dòng chẵn"; lines: LineChoice.Even }
        Some { text: "Tất cả"; lines: LineChoice.All }
        Some { text: "Bỏ chọn"; lines: LineChoice.None }
    }
}
