import QtQuick
import Engine

ButtonElement {
    id: button

    property var face: Theme.goldFace
    property alias fontSize: caption.fontSize
    property alias smallest: caption.smallest
    property real captionMargin: Theme.gap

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

        anchors { fill: body; margins: button.captionMargin; topMargin: 0; bottomMargin: body.edge }
        transform: Translate { y: body.sunk }
        text: button.text
        color: body.colors[4]
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
        fontSizeMode: Text.HorizontalFit
        flatLines: 1
    }
}
