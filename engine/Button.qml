import QtQuick
import Engine

ButtonElement {
    id: button

    enum Face { Gold, Green, Red, Quiet }

    property int face: Button.Gold
    property alias fontSize: caption.fontSize
    readonly property var colors:
        enabled ? [Theme.goldFace, Theme.greenFace, Theme.redFace, Theme.quietFace][face]
                : Theme.offFace

    implicitWidth: Math.max(Theme.touch * 2, caption.implicitWidth + 2 * Theme.padding)
    implicitHeight: Theme.touch

    Face {
        id: body

        anchors { fill: parent; topMargin: 8; bottomMargin: 6 }
        colors: button.colors
        pressed: button.touch.pressed
    }
    Label {
        id: caption

        anchors { fill: body; bottomMargin: body.edge; leftMargin: Theme.gap; rightMargin: Theme.gap }
        transform: Translate { y: body.sunk }
        text: button.text
        color: button.colors[4]
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
        fontSizeMode: Text.HorizontalFit
    }
}
