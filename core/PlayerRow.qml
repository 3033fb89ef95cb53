import QtQuick
import Engine

// A player in a list: his avatar, his name, and whether he is there.
ButtonElement {
    id: row

    property string name
    property string avatar
    property bool isOnline
    property bool selected

    implicitHeight: 112

    Surface {
        anchors.fill: parent
        visible: row.selected || row.touch.pressed
        radius: Theme.radius
        colors: Theme.quietFace.slice(0, 2)
    }
    Avatar {
        id: face

        anchors { left: parent.left; leftMargin: 18; verticalCenter: parent.verticalCenter }
        width: 84
        height: 84
        source: row.avatar
    }
    Rectangle {
        anchors { right: face.right; bottom: face.bottom; margins: -6 }
        width: 28
        height: 28
        radius: 14
        color: row.isOnline ? Theme.good : Theme.panelLine
        border { width: 4; color: Theme.panelDark }
    }
    Column {
        anchors { left: face.right; right: parent.right; leftMargin: 24; rightMargin: 12 }
        anchors.verticalCenter: parent.verticalCenter

        Label {
            width: parent.width
            text: row.name
            flatLines: 1
        }
        Label {
            text: row.isOnline ? "Online" : "Offline"
            color: row.isOnline ? Theme.good : Theme.textSoft
            fontSize: Theme.small
        }
    }
}
