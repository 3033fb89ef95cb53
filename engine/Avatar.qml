import QtQuick
import Engine

// A round picture of a player in a gold ring.
Picture {
    implicitWidth: 120
    implicitHeight: 120
    round: true

    Repeater {
        model: [{ inset: -8, width: 3, color: Theme.goldDark },
                { inset: -6, width: 7, color: Theme.gold },
                { inset: -4, width: 2, color: Theme.goldLight }]

        Surface { // its edge is smooth on every painter
            required property var modelData

            anchors { fill: parent; margins: modelData.inset }
            radius: width / 2
            line: modelData.color
            lineWidth: modelData.width
            colors: [Theme.clear]
        }
    }
}
