pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

// The lower bar of the lobby: games that float over every screen, and services.
Item {
    id: bar

    required property LobbyControl lobby
    readonly property PlayerWelcome welcome: lobby.welcome

    Row {
        x: 20
        anchors.verticalCenter: parent.verticalCenter
        spacing: 16

        Repeater {
            // Between two jackpots stands a game without one, so that they have room.
            model: ["mini_poker", "tai_xiu", "slot_3x3", "lucky_wheel", "slot_one_line",
                    "bau_cua", "slot_zombie"]

            GameIcon {
                id: shortcut

                required property string modelData
                readonly property var pot: bar.lobby.topSlide.gameOf(icon)

                width: Theme.touch
                height: 116
                size: 72
                icon: modelData
                onClicked: bar.lobby.navigation.enterGame(icon)

                EventMark {
                    anchors { right: parent.right; top: parent.top }
                    slide: bar.lobby.topSlide
                    game: shortcut.icon
                }
                PotAmount {
                    anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
                    anchors.bottomMargin: 8 // on one line with the names of the services
                    width: Math.max(Theme.touch, 19 * text.length)
                    height: 36
                    game: shortcut.pot.game ?? ""
                    // A game without this bet shows the pot of the one before.
                    bet: shortcut.pot.bets?.filter(bet => bet <= bar.lobby.topSlide.bet).pop() ?? 0
                    takesTurns: true
                    fontSize: Theme.small
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
    Row {
        anchors { right: parent.right; verticalCenter: parent.verticalCenter }
        spacing: 10

        ServiceButton {
            visible: bar.welcome.canCashOut
            icon: "cash_out"
            text: "Đổi thưởng"
            onClicked: bar.lobby.services.openExchange()
        }
        ServiceButton {
            visible: bar.welcome.canTransfer
            icon: "transfer"
            text: "Chuyển Gold"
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
            text: "Nhận Gold"
            onClicked: bar.lobby.services.openFreeChip()
        }
        ServiceButton {
            icon: "send"
            text: "Góp ý"
            onClicked: bar.lobby.services.openReply()
        }
    }
}
