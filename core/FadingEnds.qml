pragma ComponentBehavior: Bound

import QtQuick
import Engine

// Lies over a text that runs through a strip, and lets it fade where it comes and goes.
Item {
    id: ends

    property color ground: Theme.panelDark

    Repeater {
        model: 2

        Rectangle {
            required property int index

            x: index * (ends.width - width)
            width: 48
            height: ends.height
            rotation: 180 * index
            gradient: Gradient {
                orientation: Gradient.Horizontal
                GradientStop { position: 0; color: ends.ground }
                GradientStop { position: 1; color: Qt.alpha(ends.ground, 0) }
            }
        }
    }
}
