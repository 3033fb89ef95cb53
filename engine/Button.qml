import QtQuick
import Engine

ButtonElement {
    id: button

    property color face: Theme.gold
    property color ink: Theme.textOnGold

    implicitWidth: Math.max(Theme.touch * 2, caption.implicitWidth + 2 * Theme.padding)
    implicitHeight: Theme.touch
    opacity: enabled ? 1 : 0.5
    scale: touch.pressed ? 0.95 : 1

    Rectangle {
        anchors.fill: parent
        anchors.topMargin: 6
        radius: Theme.radius
        color: Qt.darker(button.face, 1.8)
    }
    Rectangle {
        anchors.fill: parent
        anchors.bottomMargin: button.touch.pressed ? 0 : 6
        radius: Theme.radius
        gradient: Gradient {
            GradientStop { position: 0; color: Qt.lighter(button.face, 1.25) }
            GradientStop { position: 1; color: Qt.darker(button.face, 1.15) }
        }
        border { width: 2; color: Qt.lighter(button.face, 1.5) }
    }
    Label {
        id: caption
        anchors.centerIn: parent
        text: button.text
        color: button.ink
    }
}
