import QtQuick
import Engine

ButtonElement {
    id: button

    property var face: Theme.goldFace
    property alias fontSize: caption.fontSize

    implicitWidth: Math.max(Theme.touch * 2, caption.implicitWidth + 2 * Theme.padding)
    implicitHeight: Theme.touch

    Face {
        id: body

        anchors { fill: parent; topMargin: 8; bottomMargin: 6 }
        colors: button.enabled ? button.face : Theme.offFace
        pressed: button.touch.pressed
    }
    Label {
        id: caption

        anchors { fill: body; margins: Theme.gap; topMargin: 0; bottomMargin: body.edge }
        transform: Translate { y: body.sunk }
        text: button.text
        color: body.colors[4]
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
        fontSizeMode: Text.HorizontalFit
        flatLines: 1
    }
}
