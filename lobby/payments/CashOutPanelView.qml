pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

CashOutPanel {
    id: cashOut

    anchors.fill: parent
    cards: cards
    requests: requests
    giftCode: giftCode

    ServiceFrame {
        panel: cashOut
        foot: 0
        title: "Đổi thưởng"
        tellsGold: true
        tools: ServiceTabs { panel: cashOut }

        TabPage {
            key: "CARD"
            width: parent.width
            height: parent.height

            CardExchange { id: cards; width: parent.width; height: parent.height }
        }
        TabPage {
            key: "HIS"
            width: parent.width
            height: parent.height

            CashOutRequests { id: requests; width: parent.width; height: parent.height }
        }
        TabPage {
            key: "LIST"
            width: parent.width
            height: parent.height

            CashOutExchanges { anchors.fill: parent; rows: cashOut.exchanges }
        }
        TabPage {
            key: "RULE"
            width: parent.width
            height: parent.height

            ScrollText {
                id: note

                width: parent.width
                height: Math.min(implicitHeight, parent.height * 0.45)
                label.text: cashOut.policyNote
            }
            TextTable {
                anchors { fill: parent; topMargin: note.height + Theme.padding }
                rows: cashOut.policy
                delegate: TextRow {
                    required property var modelData

                    texts: modelData
                    shares: [0.24, 0.24, 0.2, 0.2, 0.12]
                }
            }
        }
        TabPage {
            key: "SHOP"
            width: parent.width
            height: parent.height

            Row {
                id: gift

                spacing: Theme.gap

                GiftCodeField {
                    id: giftCode

                    width: 640
                    onSubmitted: cashOut.redeemGiftCode()
                }
                Button {
                    text: "Nhận quà"
                    enabled: !cashOut.gift.underWay
                    onClicked: cashOut.redeemGiftCode()
                }
            }
            Label {
                id: heading

                anchors { top: gift.bottom; topMargin: Theme.gap }
                height: 64
                text: "Vừa đổi thưởng"
                color: Theme.textSoft
            }
            CashOutExchanges {
                anchors { fill: parent; topMargin: heading.y + heading.height }
                rows: cashOut.exchanges
            }
        }
        ListState {
            visible: !cashOut.sliding
            request: cashOut.request
            isEmpty: !({
                CARD: cards.offers, HIS: requests.rows, RULE: cashOut.policy,
                LIST: cashOut.exchanges, SHOP: cashOut.exchanges
            })[cashOut.tab]
        }
    }
}
