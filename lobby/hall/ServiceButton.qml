import QtQuick
import Engine

// A glyph with its name below.
ButtonElement {
    id: service

    property string icon

    implicitWidth: Math.max(Theme.touch, caption.implicitWidth + 12)
    implicitHeight: Theme.touch
    scale: touch.pressed ? 0.92 : 1

    Behavior on scale { NumberAnimation { duration: 70 } }

    Picture {
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 10 }
        width: 54
        height: 54
        source: "qrc:/Engine/art/icons/" + service.icon + ".svg"
    }
    Label {
        id: caption

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
        text: service.text
        fontSize: Theme.small
    }
}
