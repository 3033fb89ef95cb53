import QtQuick
import Engine

// A round button with a glyph.
ButtonElement {
    id: button

    property string icon
    property var face: Theme.quietFace
    property real size: 80 // of what is seen
    property alias mirrored: glyph.mirrored

    implicitWidth: Theme.touch
    implicitHeight: Theme.touch

    Face {
        id: body

        anchors.centerIn: parent
        width: button.size
        height: button.size + 6
        radius: width / 2
        colors: button.enabled ? button.face : Theme.offFace
        pressed: button.touch.pressed

        Picture {
            id: glyph

            anchors { centerIn: parent; verticalCenterOffset: body.sunk - body.edge / 2 }
            width: button.size * 0.55
            height: width
            tint: body.colors[4]
            source: "qrc:/Engine/art/icons/" + button.icon + ".svg"
        }
    }
}
