import QtQuick
import Engine

// The name of a game while its scene opens.
Plate {
    id: game

    required property string icon

    visible: icon
    width: 460
    height: 200

    Picture {
        id: picture

        anchors { left: parent.left; leftMargin: Theme.padding; verticalCenter: parent.verticalCenter }
        width: 136
        height: 136
        source: game.icon ? "qrc:/Lobby/art/games/" + game.icon + ".svg" : ""
    }
    Label {
        anchors { left: picture.right; right: parent.right; verticalCenter: parent.verticalCenter }
        text: game.icon.toUpperCase()
        color: Theme.gold
        fontSize: Theme.title
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
