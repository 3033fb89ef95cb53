pragma ComponentBehavior: Bound

import QtQuick
import Engine

// A raised, gold-framed surface with its shadow.
Item {
    id: plate

    property real radius: Theme.radius + 8

    Repeater {
        model: 4

        Rectangle {
            required property int index

            anchors { fill: parent; margins: -4 * index - 2 }
            anchors { topMargin: 8 - 4 * index; bottomMargin: -6 * index - 10 }
            radius: plate.radius + 4 * index
            color: Theme.shadow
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
