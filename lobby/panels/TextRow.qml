pragma ComponentBehavior: Bound

import QtQuick
import Engine

// A row of a table: its texts stand in columns, as wide as their shares say. What else lies in it
// stands at its end. One that lies in no list is the head of one.
Item {
    id: row

    property var texts
    property var shares
    property var sums: [] // columns of amounts, whose digits stand below each other
    readonly property bool isHead: !ListView.view
    default property alias end: end.data

    width: ListView.view?.width ?? 0
    height: Theme.touch + 8

    Surface {
        anchors.fill: parent
        visible: !row.isHead
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 2
        colors: [Theme.panel, Theme.panelDark]
    }
    Row {
        id: columns

        readonly property real shared: parent.width - end.width - 2 * Theme.padding

        x: Theme.padding
        spacing: Theme.gap
        height: parent.height

        Repeater {
            model: row.texts

            Label {
                required property int index
                required property string modelData
                readonly property bool isSum: row.sums.includes(index) // it shrinks, or digits would be cut off

                width: columns.shared * row.shares[index] - Theme.gap
                height: columns.height
                text: modelData
                color: row.isHead ? Theme.textSoft : index ? Theme.text : Theme.gold
                fontSize: 30
                fontSizeMode: isSum ? Text.HorizontalFit : Text.FixedSize
                smallest: Theme.smallest
                horizontalAlignment: isSum ? Text.AlignRight : Text.AlignLeft
                wrapMode: isSum ? Text.NoWrap : Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
            }
        }
    }
    Row {
        id: end

        anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: parent.verticalCenter }
    }
}
