pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

// The pictures among which the player chooses his own.
PopUp {
    id: box

    required property OwnAccount account
    property bool wasOpened // until then they aren't drawn

    title: "Chọn ảnh đại diện"
    closable: true
    cardWidth: 1460
    cardHeight: 556
    onVisibleChanged: wasOpened = wasOpened || visible

    Grid {
        columns: 10

        Repeater {
            model: box.wasOpened ? box.account.avatars : []

            ButtonElement {
                id: choice

                required property string modelData

                width: 139
                height: 139
                onClicked: box.account.chooseAvatar(modelData)

                Avatar { anchors.centerIn: parent; width: 108; height: 108; source: choice.modelData }
                Rectangle {
                    anchors { fill: parent; margins: 4 }
                    visible: choice.modelData === box.account.avatar
                    radius: width / 2
                    color: Theme.clear
                    border { width: 8; color: Theme.good }
                }
            }
        }
    }
}
