pragma ComponentBehavior: Bound

import QtQuick
import Engine

// A raised, gold-framed surface with its shadow.
Item {
    id: plate

    property real radius: Theme.radius + 8

    Repeater {
        model: 10

        Rectangle {
            required property int index

            anchors { fill: parent; margins: -1.6 * index - 1 }
            anchors { topMargin: 8 - 1.6 * index; bottomMargin: -2.6 * index - 6 }
            radius: plate.radius + 1.6 * index
            color: Qt.alpha(Theme.shadow, 0.07)
        }
    }
    Surface {
        anchors.fill: parent
        radius: plate.radius
        colors: [Theme.goldLight, Theme.gold, Theme.goldDark]
    }
    Surface {
        anchors { fill: parent; margins: 5 }
        radius: plate.radius - 5
        line: Theme.night
        lineWidth: 3
        colors: [Theme.panel, Theme.panelDark]
    }
}
