pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Slots

GoldRush {
    id: rush

    width: 1706
    height: 960
    z: 10
    total: panel.total
    choices: cards
    turned: turned

    component Card: Item {
        id: card

        property string prize
        readonly property string face: !prize ? "rock" : prize === "0" ? "empty" : "gold"
        property alias fontSize: amount.fontSize

        Picture {
            anchors.fill: parent
            source: `qrc:/Slots/goblins/art/${card.face}.svg`
        }
        Label {
            id: amount

            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
            anchors { leftMargin: parent.width * 0.08; rightMargin: parent.width * 0.08 }
            height: parent.height * 0.4
            text: card.prize
            color: Theme.goldLight
            fontSize: 30
            weight: Font.ExtraBold
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
    }

    BonusPanel {
        id: panel

        bonus: rush
        title: "Đào vàng x" + rush.multiplier
        tellsTotal: rush.closesIn > 0 && !turned.visible // the last card is seen first

        Element {
            id: cards

            width: parent.width
            height: parent.height

            Repeater {
                model: rush.prizes.length

                ButtonElement {
                    id: place

                    required property int index
                    readonly property string prize: rush.prizes[index]

                    x: (index % 10) * cards.width / 10 + 6
                    y: Math.floor(index / 10) * 193
                    width: cards.width / 10 - 12
                    height: 183
                    enabled: rush.mayPick && !prize
                    onClicked: rush.pick(index)

                    Card { anchors.fill: parent; prize: place.prize; opacity: place.prize ? 0.55 : 1 }
                }
            }
        }
    }
    Element {
        id: turned

        width: 420
        height: 520
        visible: false
        touch.onClicked: rush.goOn()

        Card { anchors.fill: parent; prize: rush.prize; fontSize: 84 }
        Label {
            anchors { bottom: parent.top; bottomMargin: 44; horizontalCenter: parent.horizontalCenter }
            visible: rush.prize && !rush.notice
            text: "Chạm vào lá bài để tiếp tục"
        }
    }
}
