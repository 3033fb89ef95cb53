import QtQuick
import Engine

// A day that is chosen in a calendar.
ButtonElement {
    id: day

    width: 204
    height: Theme.touch

    Well {
        anchors { fill: parent; topMargin: 10; bottomMargin: 10 }
        active: day.touch.pressed
    }
    Label {
        anchors.fill: parent
        text: day.text
        horizontalAlignment: Text.AlignHCenter
    }
}
