pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

// The lower bar of the lobby: games that float over every screen, and services.
Item {
    id: bar

    required property LobbyControl lobby
    readonly property PlayerWelcome welcome: lobby.welcome

    Row {
        anchors.verticalCenter: parent.verticalCenter
        spacing: 4

        Repeater {
            model: ["tai_xiu", "bau_cua", "mini_poker", "lucky_wheel", "slot_3x3",
                    "slot_one_line", "slot_zombie"]

            GameIcon {
                id: game

                required property string modelData

                width: Theme.touch
                icon: modelData
                onClicked: bar.lobby.navigation.enterGame(icon)

                EventMark {
                    anchors { right: parent.right; top: parent.top; margins: -16 }
                    slide: bar.lobby.topSlide
                    icon: game.icon
                }
            }
        }
    }
    Row {
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }

        ServiceButton {
            visible: bar.welcome.canCashOut
            icon: "cash_out"
            text: "Đổi thưởng"
            onClicked: bar.lobby.services.openExchange()
        }
        ServiceButton {
            visible: bar.welcome.canTransfer
            icon: "transfer"
            text: "Chuyển Chip"
            onClicked: bar.lobby.services.openMoneyTransfer()
        }
        ServiceButton {
            visible: !bar.welcome.isUnderReview
            icon: "gift"
            text: "Giftcode"
            onClicked: bar.lobby.services.openGiftCode()
        }
        ServiceButton {
            visible: !bar.welcome.isUnderReview
            icon: "free_chips"
            text: "Nhận Chip"
            onClicked: bar.lobby.services.openFreeChip()
        }
        ServiceButton {
            icon: "send"
            text: "Góp ý"
            onClicked: bar.lobby.services.openReply()
        }
    }
}
