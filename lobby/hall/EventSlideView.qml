import QtQuick
import Engine
import Lobby

// The other side of the board: what is going on in the portal.
Column {
    id: slide

    required property LobbyControl lobby

    spacing: Theme.gap

    Banner {
        icon: "event"
        text: "Sự kiện"
        hint: "Xem đang có gì"
        onClicked: slide.lobby.services.openNoti()
    }
    Banner {
        icon: "friend"
        text: "Fanpage Vantaro"
        hint: "Xem tin mới của game"
        onClicked: slide.lobby.services.openFanPage()
    }
    Banner {
        visible: slide.lobby.welcome.canCashOut
        icon: "cash_out"
        text: "Đổi thưởng"
        hint: "Nhanh chóng, an toàn"
        onClicked: slide.lobby.services.openExchange()
    }

    component Banner: ButtonElement {
        id: banner

        property string icon
        property alias hint: hint.text

        width: parent.width
        height: (parent.height - 2 * Theme.gap) / 3
        scale: touch.pressed ? 0.95 : 1

        Behavior on scale { NumberAnimation { duration: 70 } }

        Surface {
            anchors.fill: parent
            radius: Theme.radius
            line: Theme.panelLine
            lineWidth: 3
            colors: [Theme.roomLight, Theme.room]
        }
        Picture {
            id: picture

            anchors { left: parent.left; leftMargin: 20; verticalCenter: parent.verticalCenter }
            width: 84
            height: 84
            source: "qrc:/Engine/art/icons/" + banner.icon + ".svg"
        }
        Column {
            anchors { left: picture.right; right: parent.right; verticalCenter: parent.verticalCenter }
            anchors { leftMargin: 20; rightMargin: 8 }

            Label {
                width: parent.width
                text: banner.text
                color: Theme.gold
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
            }
            Label {
                id: hint

                width: parent.width
                color: Theme.textSoft
                fontSize: Theme.small
                wrapMode: Text.Wrap
            }
        }
    }
}
