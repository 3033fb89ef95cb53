pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

// The tabs of a service. The open one can't be pressed again.
Row {
    id: tabs

    required property TabbedPanel panel

    spacing: Theme.gap

    Repeater {
        model: tabs.panel.tabs

        ButtonElement {
            id: tab

            required property var modelData
            readonly property bool isOpen: modelData.key === tabs.panel.tab

            width: Math.max(Theme.touch, label.implicitWidth + 36)
            height: Theme.touch
            enabled: !isOpen && !tabs.panel.sliding
            onClicked: tabs.panel.openTab(modelData.key)

            Label {
                id: label

                anchors.fill: parent
                text: tab.modelData.label
                color: tab.isOpen ? Theme.gold : Theme.textSoft
                fontSize: tab.isOpen ? 45 : 35
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
            Rectangle {
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 12 }
                visible: tab.isOpen
                height: 5
                radius: 3
                color: Theme.gold
            }
        }
    }
}
