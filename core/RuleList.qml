pragma ComponentBehavior: Bound

import QtQuick
import Engine

// The rules of a game, line by line. Each point ("• …") stands behind its dot.
ScrollList {
    id: rules

    property string text
    property int fontSize: Theme.body

    spacing: 8
    model: text.split("\n")
    delegate: Item {
        id: row

        required property string modelData
        readonly property bool isPoint: modelData.startsWith("• ")
        readonly property int lineCount: line.lineCount

        width: ListView.view.width
        height: modelData ? line.implicitHeight : Theme.gap

        Label { visible: row.isPoint; text: "•"; color: Theme.gold; fontSize: rules.fontSize }
        Label {
            id: line

            anchors { left: parent.left; right: parent.right; leftMargin: row.isPoint ? 28 : 0 }
            text: row.isPoint ? row.modelData.slice(2) : row.modelData
            fontSize: rules.fontSize
            wrapMode: Text.Wrap
        }
    }
}
