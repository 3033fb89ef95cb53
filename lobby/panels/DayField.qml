import QtQuick
import Engine

// A day that is chosen in a calendar.
ButtonElement {
    id: day

    width: 280
    height: Theme.touch

    Well {
        anchors { fill: parent; topMargin: 10; bottomMargin: 10 }
        active: day.touch.pressed
    }
    Label {
        anchors { fill: parent; leftMargin: 24 }
        text: day.text
    }
    Picture {
        anchors { right: parent.right; rightMargin: 16; verticalCenter: parent.verticalCenter }
        width: 40
        height: 40
        source: "qrc:/Engine/art/icons/arrow_down.svg"
    }
}
