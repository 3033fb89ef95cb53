import QtQuick
import Engine

ButtonElement {
    id: close

    implicitWidth: Theme.touch
    implicitHeight: Theme.touch

    Face {
        id: body

        anchors.centerIn: parent
        width: 76
        height: 82
        radius: width / 2
        colors: Theme.redFace
        pressed: close.touch.pressed

        Repeater {
            model: [45, -45]

            Rectangle {
                required property int modelData

                anchors { centerIn: parent; verticalCenterOffset: body.sunk - body.edge / 2 }
                width: 40
                height: 8
                radius: 4
                rotation: modelData
                antialiasing: true
                color: Theme.text
            }
        }
    }
}
