pragma ComponentBehavior: Bound

import QtQuick
import Engine

// Turns while something is awaited.
Element {
    id: spinner

    readonly property int dots: 10

    implicitWidth: 132
    implicitHeight: 132

    Repeater {
        model: spinner.dots

        Item {
            id: arm

            required property int index

            anchors.fill: parent
            rotation: 360 * index / spinner.dots

            Rectangle {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 12 + arm.index
                height: width
                radius: width / 2
                color: Theme.gold
                opacity: 0.2 + 0.8 * arm.index / (spinner.dots - 1)
            }
        }
    }
    NumberAnimation on rotation {
        running: spinner.visible
        from: 0
        to: 360
        duration: 1100
        loops: Animation.Infinite
    }
}
