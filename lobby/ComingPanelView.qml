import QtQuick
import Engine
import Lobby

ComingPanel {
    id: panel

    anchors.fill: parent
    visible: false

    WindowFill {
        touch.draggable: true

        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
        Rectangle { anchors.fill: parent; color: Theme.dim }
    }
    Label {
        anchors { left: parent.left; top: parent.top; leftMargin: 84 }
        height: 144
        text: panel.title
        color: Theme.gold
        fontSize: Theme.title
        weight: Font.ExtraBold
    }
    IconButton {
        anchors { right: parent.right; top: parent.top; rightMargin: 64; topMargin: 18 }
        icon: "close"
        face: Theme.redFace
        onClicked: panel.close()
    }
    Column {
        anchors.centerIn: parent
        spacing: Theme.padding

        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 200
            height: 200
            source: "qrc:/Engine/art/icons/hourglass.svg"
        }
        Label { text: "Tính năng đang phát triển"; fontSize: Theme.heading }
    }
}
