import QtQuick
import Engine

// A round button with a glyph.
ButtonElement {
    id: button

    property string icon
    property var face: Theme.quietFace

    implicitWidth: Theme.touch
    implicitHeight: Theme.touch

    Face {
        id: body

        anchors.centerIn: parent
        width: 80
        height: 86
        radius: width / 2
        colors: button.enabled ? button.face : Theme.offFace
        pressed: button.touch.pressed

        Picture {
            anchors { centerIn: parent; verticalCenterOffset: body.sunk - body.edge / 2 }
            width: 44
            height: 44
            tint: body.colors[4]
            source: "qrc:/Engine/art/icons/" + button.icon + ".svg"
        }
    }
}
