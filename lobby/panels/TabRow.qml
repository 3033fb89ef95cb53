pragma ComponentBehavior: Bound

import QtQuick
import Engine

// Tabs, each known by its key. The current one can't be pressed again.
Row {
    id: row

    property var tabs
    property var current
    property bool locked

    signal chosen(key: var)

    spacing: Theme.gap / 2

    Repeater {
        model: row.tabs

        ButtonElement {
            id: tab

            required property var modelData
            readonly property bool isCurrent: modelData.key === row.current

            width: Math.min(260, Math.max(Theme.touch, large.width + 24)) // also while it is small
            height: Theme.touch
            enabled: !isCurrent && !row.locked
            onClicked: row.chosen(modelData.key)

            TextMetrics {
                id: large

                text: tab.modelData.label
                font { family: Theme.family; weight: Font.ExtraBold; pixelSize: 45 }
            }
            Label {
                anchors.fill: parent
                text: tab.modelData.label
                flatLines: 1
                color: tab.isCurrent ? Theme.gold : Theme.textSoft
                fontSize: tab.isCurrent ? 45 : 35
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
            Rectangle {
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 12 }
                visible: tab.isCurrent
                height: 5
                radius: 3
                color: Theme.gold
            }
        }
    }
}
