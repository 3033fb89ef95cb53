pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Chess

ChessGuests {
    id: guests

    anchors.fill: parent
    panel: panel

    PopUp {
        id: panel

        title: "Mời đối thủ"
        closable: true
        cardWidth: 900
        cardHeight: 145 + Math.min(5, Math.max(2, guests.players.length - guests.gone.length)) * 132

        ScrollList {
            anchors.fill: parent
            model: guests.players
            delegate: Item {
                id: row

                required property var modelData

                width: ListView.view.width
                height: visible ? 124 + Theme.gap / 2 : 0
                visible: !guests.gone.includes(modelData.name)

                Well { anchors { fill: parent; bottomMargin: Theme.gap / 2 } }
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

                    Label { width: parent.width; text: row.modelData.name; flatLines: 1 }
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
            isEmpty: guests.players.length === guests.gone.length
            text: guests.gone.length ? "Đã mời tất cả" : "Hiện không có ai để mời"
        }
    }
}
