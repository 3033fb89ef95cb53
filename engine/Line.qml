import QtQuick
import Engine

LineElement {
    id: line

    implicitHeight: 8
    color: Theme.gold

    Rectangle {
        anchors { fill: parent; leftMargin: -height / 2; rightMargin: -height / 2 }
        radius: height / 2
        antialiasing: true
        color: line.color
    }
}
