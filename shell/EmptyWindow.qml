import QtQuick
import Engine
import Core

// In place of a floating window whose game is still to come.
Panel {
    id: window

    width: 620
    height: 400
    place: Qt.point(0, 0)
    visible: false
    closable: true
    UIDrag.carries: window
    UIDrag.alone: true
    onCloseClicked: visible = false

    Column {
        anchors.centerIn: parent
        spacing: Theme.gap

        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 112
            height: 112
            source: "qrc:/Engine/art/icons/hourglass.svg"
        }
        Label { text: "Đang cập nhật" }
    }
}
