pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Slots

// With a badge for each line, which shows where it runs.
WinLinesElement {
    id: lines

    required property SlotMachine game
    readonly property var playedLines: game.playedLines

    // Each side begins with the lines that leave its upper row.
    leftSide: [1, 5, 7, 3, 0, 4, 9, 6, 2, 8]
    rightSide: [11, 15, 18, 12, 13, 16, 17, 10, 14, 19]

    component Badge: Element {
        id: badge

        required property int index
        required property int modelData
        property int count
        readonly property bool played: lines.playedLines.includes(modelData)

        y: (index + 0.5) * lines.height / count - height / 2
        width: 54
        height: lines.height / count
        touch.onClicked: lines.game.showLine(modelData)

        Surface {
            anchors.centerIn: parent
            width: parent.width
            height: 46
            radius: 14
            line: badge.played ? lines.colorOf(badge.modelData) : Theme.panelLine
            lineWidth: 4
            colors: [Theme.panelDark, Theme.night]
        }
        Label {
            anchors.fill: parent
            text: badge.modelData + lines.game.lines.first
            color: badge.played ? Theme.text : Theme.panelLine
            fontSize: Theme.small
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }

    Repeater {
        model: lines.leftSide

        Badge { count: lines.leftSide.length; x: -width / 2 }
    }
    Repeater {
        model: lines.rightSide

        Badge { count: lines.rightSide.length; x: lines.width - width / 2 }
    }
}
