import QtQuick
import Engine

// A game to tap. It gives way under the finger at once.
ButtonElement {
    id: game

    property string icon
    property alias caption: name.text
    property real size: width // of its picture
    property int order: 0 // they come up one after the other

    implicitWidth: 168
    implicitHeight: width + (caption ? 40 : 0)
    scale: touch.pressed ? 0.92 : 1

    Behavior on scale { NumberAnimation { duration: 70 } }

    Picture {
        id: picture

        anchors.horizontalCenter: parent.horizontalCenter
        width: game.size
        height: width
        source: "qrc:/Lobby/art/games/" + game.icon + ".svg"
    }
    Label {
        id: name

        anchors { horizontalCenter: parent.horizontalCenter; top: picture.bottom; topMargin: -4 }
        height: 44
        weight: Font.ExtraBold
    }
    SequentialAnimation {
        running: true

        PropertyAction { target: picture; property: "scale"; value: 0.8 }
        PauseAnimation { duration: 20 * game.order }
        NumberAnimation {
            target: picture; property: "scale"
            to: 1; duration: 220; easing.type: Easing.OutBack
        }
    }
}
