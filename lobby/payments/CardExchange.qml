pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

// The networks, and beside them their cards with what they cost.
CardExchangeElement {
    id: exchange

    cards: cards

    ScrollList {
        id: networks

        width: 300
        height: parent.height
        spacing: Theme.gap
        model: exchange.networks
        delegate: MobileNetwork {
            required property var modelData

            width: ListView.view.width
            code: modelData.code
            name: modelData.name
            chosen: code === exchange.network
            otherLogo: "other_0"
            onClicked: exchange.chooseNetwork(code)
        }
    }
    Flickable {
        id: page

        anchors { fill: parent; leftMargin: networks.width + Theme.padding - 20; topMargin: -20; rightMargin: -20 }
        contentHeight: cards.height
        clip: true

        Grid {
            id: cards

            columns: 3

            Repeater {
                model: exchange.offers

                ButtonElement {
                    id: card

                    required property int index
                    required property var modelData

                    width: page.width / cards.columns
                    height: 260
                    enabled: !exchange.payment.underWay
                    onClicked: exchange.askToExchange(index)

                    Plate {
                        anchors { fill: parent; margins: 20 }

                        Label {
                            anchors { left: parent.left; right: parent.right; margins: Theme.gap }
                            anchors { top: parent.top; bottom: price.top }
                            text: card.modelData.faceValue
                            color: Theme.gold
                            fontSize: Theme.title
                            weight: Font.ExtraBold
                            horizontalAlignment: Text.AlignHCenter
                            fontSizeMode: Text.HorizontalFit
                        }
                        Face {
                            id: price

                            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                            anchors.margins: 20
                            height: 84
                            colors: card.enabled ? Theme.greenFace : Theme.offFace
                            pressed: card.touch.pressed

                            Label {
                                anchors.fill: parent
                                anchors { leftMargin: Theme.gap; rightMargin: Theme.gap }
                                anchors { topMargin: price.sunk; bottomMargin: price.edge }
                                text: card.modelData.price
                                color: price.colors[4]
                                weight: Font.ExtraBold
                                horizontalAlignment: Text.AlignHCenter
                                fontSizeMode: Text.HorizontalFit
                            }
                        }
                    }
                }
            }
        }
    }
    Label {
        anchors.fill: page
        visible: exchange.offers?.length === 0
        text: "Hiện chưa có thẻ nào để đổi"
        color: Theme.textSoft
        horizontalAlignment: Text.AlignHCenter
    }
    Spinner {
        anchors.centerIn: page
        visible: exchange.payment.underWay
    }
}
