pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Windows
import MiniGames

LuckyWheel {
    id: game

    readonly property string art: "qrc:/MiniGames/lucky_wheel/art/"

    width: 1130
    height: 800
    place: Qt.point(0, 0)
    visible: false
    avatar: face
    player: player
    balance: frame.balanceLabel
    wheel: wheel
    pointer: pointer
    prize: prize
    amount: amount
    banner: banner

    WindowFrame {
        id: frame

        game: game
        titleLabel.opacity: game.notice.text ? 0 : 1
        guide: "Mỗi lần quay dùng một lượt. Kim dừng ở ô nào, bạn nhận ngay phần thưởng của ô đó.\n"
               + "• Nổ hũ: bạn nhận cả hũ đang có.\n"
               + "• Hết lượt, bạn có thể mua thêm."
        historyColumns: [1, 4, 5]
        historyTitles: ["Lượt", "Thời gian", "Thắng", "Số dư"]
        historyShares: [0.15, 0.37, 0.24, 0.24]
        historySums: [2, 3]

        Element {
            x: -8
            y: -6
            width: 680
            height: 680

            Element {
                id: wheel

                place: Qt.point(0, 0)
                turn: 105 // the greatest prize first
                width: 600
                height: 600

                Picture { anchors.fill: parent; source: game.art + "wheel.svg" }
                Repeater {
                    model: game.prizes

                    Item {
                        id: sector

                        required property int index
                        required property string modelData

                        anchors.fill: parent
                        rotation: 30 * index + 105

                        Label {
                            anchors.horizontalCenter: parent.horizontalCenter
                            y: 48
                            width: 110
                            height: 44
                            text: sector.modelData
                            color: sector.index ? Theme.text : Theme.textOnGold
                            fontSize: 38
                            weight: Font.ExtraBold
                            fontSizeMode: Text.HorizontalFit
                            horizontalAlignment: Text.AlignHCenter
                        }
                    }
                }
            }
            Picture {
                anchors.fill: parent
                source: game.art + (game.turning ? "rim_lit.svg" : "rim.svg")
            }
            ButtonElement {
                anchors.centerIn: parent
                width: 170
                height: 170
                enabled: !game.playing
                scale: touch.pressed ? 0.94 : 1
                stakes: true
                onClicked: game.spin()

                Picture { anchors.fill: parent; source: game.art + "hub.svg" }
                Label {
                    anchors.fill: parent
                    text: "QUAY"
                    color: parent.enabled ? Theme.goldLight : Theme.textSoft
                    fontSize: 40
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
            }
            Picture {
                id: pointer

                anchor: Qt.point(0.5, 1)
                pivot: Qt.point(0.5, 0.7)
                place: Qt.point(0, -22)
                width: 72
                height: 96
                source: game.art + "pointer.svg"
            }
            Element {
                id: prize

                visible: false
                width: 230
                height: 84

                Surface {
                    anchors.fill: parent
                    radius: height / 2
                    line: Theme.gold
                    lineWidth: 4
                    colors: [Theme.panel, Theme.night]
                }
                Label {
                    id: amount

                    anchors.fill: parent
                    color: Theme.gold
                    fontSize: Theme.heading
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
        TitleNotice { frame: frame; text: game.notice.text }
        Item { id: great; x: 686; y: 166; width: 390; height: 230 }
        WinBanner { id: banner; over: great; ground: frame.behind }
        Column {
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            width: 370
            spacing: 16

            Item {
                width: parent.width
                height: Theme.touch

                Avatar { id: face; x: 8; y: 10; width: 88; height: 88 }
                Label {
                    id: player

                    anchors { left: face.right; right: recharge.left; leftMargin: Theme.gap }
                    y: 12
                    height: 44
                    fontSize: 30
                    weight: Font.ExtraBold
                    fontSizeMode: Text.HorizontalFit
                    flatLines: 1
                }
                Label {
                    anchors { left: player.left; top: player.bottom }
                    height: 40
                    text: game.lastTurn
                    color: Theme.textSoft
                    fontSize: Theme.small
                }
                IconButton {
                    id: recharge

                    anchors.right: parent.right
                    enabled: !game.playing
                    icon: "plus"
                    face: Theme.greenFace
                    onClicked: game.openRecharge()
                }
            }
            Surface {
                width: parent.width
                height: 132
                radius: Theme.radius
                line: Theme.gold
                lineWidth: 4
                colors: [Theme.panel, Theme.night]

                Label {
                    width: parent.width
                    height: 52
                    text: "HŨ VÀNG"
                    color: Theme.textSoft
                    fontSize: Theme.small
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
                PotAmount {
                    y: 48
                    width: parent.width
                    height: 68
                    game: game.code
                    fontSize: Theme.title
                    horizontalAlignment: Text.AlignHCenter
                }
            }
            Label {
                width: parent.width
                height: 56
                text: "LƯỢT QUAY: " + game.spins
                color: Theme.goldLight
                fontSize: Theme.heading
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                width: parent.width
                height: 40
                visible: packs.count > 0
                text: "Mua thêm lượt"
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 8

                Repeater {
                    id: packs

                    model: Math.min(3, game.packs.length) // as many as have room

                    Column {
                        id: pack

                        required property int index
                        readonly property var offer: game.packs[index]

                        Button {
                            implicitWidth: 126
                            enabled: !game.playing
                            text: pack.offer.spins + " LẦN"
                            fontSize: Theme.small
                            face: Theme.greenFace
                            onClicked: game.buySpins(pack.offer.spins)
                        }
                        Row {
                            anchors.horizontalCenter: parent.horizontalCenter
                            spacing: 4

                            Picture { y: 8; width: 24; height: 24; source: "qrc:/Engine/art/coin.svg" }
                            Label {
                                width: Math.min(implicitWidth, 98)
                                height: 40
                                text: pack.offer.price
                                color: Theme.gold
                                fontSize: Theme.small
                                fontSizeMode: Text.HorizontalFit
                                smallest: 16
                                weight: Font.ExtraBold
                            }
                        }
                    }
                }
            }
        }
    }
}
