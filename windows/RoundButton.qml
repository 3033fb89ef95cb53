import QtQuick
import Engine

// The large one that everybody looks for.
ButtonElement {
    id: button

    implicitWidth: 212
    implicitHeight: width + face.edge
    text: "QUAY"
    stakes: true
    containmentMask: QtObject { // beside it lie others, or the launcher
        function contains(point: point): bool {
            return Math.hypot(point.x - button.width / 2, point.y - button.height / 2) <= button.height / 2
        }
    }

    Face {
        id: face

        anchors.fill: parent
        radius: width / 2
        edge: 12
        lineWidth: 6
        colors: button.enabled ? Theme.goldFace : Theme.offFace
        pressed: button.touch.pressed
    }
    Label {
        y: face.sunk
        width: parent.width
        height: width
        text: button.text
        color: face.colors[4]
        fontSize: width * 0.27
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
