pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby
import Chess

ChessGuests {
    id: guests

    anchors.fill: parent
    panel: panel

    PopUp {
        id: panel

        title: "Mời bạn chơi"
        closable: true
        cardWidth: 900
        cardHeight: 800

        ScrollList {
            anchors.fill: parent
            spacing: Theme.gap / 2
            model: guests.players
            delegate: Item {
                id: row

                required property var modelData

                width: ListView.view.width
                height: 124

                Well { anchors.fill: parent }
                Avatar {
                    id: face

                    x: 24
                    anchors.verticalCenter: parent.verticalCenter
                    width: 84
                    height: 84
                    source: row.modelData.avatar
                }
                Column {
                    anchors { left: face.right; right: invite.left; margins: 24 }
                    anchors.verticalCenter: parent.verticalCenter

                    Label { width: parent.width; text: row.modelData.name; elide: Text.ElideRight }
                    Label { text: row.modelData.chips; color: Theme.gold; fontSize: 28 }
                }
                Button {
                    id: invite

                    anchors { right: parent.right; rightMargin: 12; verticalCenter: parent.verticalCenter }
                    text: "Mời"
                    onClicked: {
                        enabled = false
                        guests.invite(row.modelData.name)
                    }
                }
            }
        }
        ListState {
            request: guests.request
            isEmpty: !guests.players.length
            text: "Hiện không có ai để mời."
        }
    }
}
