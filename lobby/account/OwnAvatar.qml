import QtQuick
import Engine
import Lobby

// The player's picture, with a sign that he can choose another one.
ButtonElement {
    id: picture

    required property OwnAccount account

    height: width
    onClicked: account.openAvatars()

    Avatar { anchors.fill: parent; source: picture.account.avatar }
    Face {
        id: sign

        anchors { right: parent.right; bottom: parent.bottom }
        visible: !picture.account.isFromSocialNetwork
        width: 40 + picture.width * 0.12
        height: width + 6
        radius: width / 2
        colors: Theme.quietFace
        edge: 6
        pressed: picture.touch.pressed

        Picture {
            anchors { centerIn: parent; verticalCenterOffset: sign.sunk - sign.edge / 2 }
            width: sign.width * 0.55
            height: width
            source: "qrc:/Engine/art/icons/edit.svg"
        }
    }
}
