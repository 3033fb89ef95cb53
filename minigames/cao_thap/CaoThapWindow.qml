pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Table
import Windows
import MiniGames

CaoThap {
    id: game

    readonly property var amounts: game.levels.amounts

    width: 1060
    height: 760
    place: Qt.point(0, 56)
    visible: false
    card: card
    winnings: take.amount
    banner: banner
    moves: ({
        [CaoThap.Move.Lower]: lower,
        [CaoThap.Move.Higher]: higher,
        [CaoThap.Move.Take]: take
    })

    // What it does, and the amount that it is about: below it, or beside it where it is low.
    component AmountButton: ButtonElement {
        id: button

        property var face
        property string caption
        property alias picture: arrow.source
        property alias amount: amount
        readonly property bool isLow: height <= Theme.touch

        stakes: true

        Face {
            id: body

            anchors { fill: parent; topMargin: 8; bottomMargin: 6 }
            colors: button.enabled ? button.face : Theme.offFace
            pressed: button.touch.pressed
        }
        Item {
            anchors { fill: body; leftMargin: 20; rightMargin: 20; bottomMargin: body.edge }
            transform: Translate { y: body.sunk }

            Picture {
                id: arrow

                anchors.verticalCenter: parent.verticalCenter
                visible: source
                width: 84
                height: 84
                tint: body.colors[4]
            }
            Grid {
                id: texts

                anchors.verticalCenter: parent.verticalCenter
                x: arrow.visible ? arrow.width + 12 : 0
                width: parent.width - x
                columns: button.isLow ? 2 : 1
                columnSpacing: 12

                Label {
                    id: caption

                    width: button.isLow ? implicitWidth : texts.width
                    height: button.isLow ? 44 : 34
                    text: button.caption
                    color: body.colors[4]
                    fontSize: Theme.small
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
                Label {
                    id: amount

                    width: button.isLow ? texts.width - caption.width - 12 : texts.width
                    height: 44
                    text: button.text
                    color: body.colors[4]
                    fontSize: button.isLow ? Theme.body : Theme.heading
                    weight: Font.ExtraBold
                    fontSizeMode: Text.HorizontalFit
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }

    WindowFrame {
        id: frame

        game: game
        titleLabel.opacity: game.notice.text ? 0 : 1
        guide: "Đặt cược để mở lá đầu tiên, rồi đoán lá sau cao hay thấp hơn.\n"
               + "• Đúng hoặc ra lá bằng thì được số Gold ghi trên nút, sai là mất hết.\n"
               + "• Đoán đúng một lần rồi thì lấy Gold lúc nào cũng được.\n"
               + "• Lần đầu hết giờ, máy chọn ngẫu nhiên thay bạn, sai là mất hết. Hết giờ lần nữa thì "
               + "bạn nhận phần đã thắng.\n"
               + "• Bốn lá đầu toàn A là nổ hũ! Ba lá A đầu hiện ở góc phải.\n"
               + "• Mức cược: " + game.amounts.map(amount => amount / 1000 + "K").join(", ")
        historyColumns: [1, 4, 5]
        historyTitles: ["Phiên", "Thời gian", "Kết quả", "Số dư"]
        historyShares: [0.15, 0.37, 0.24, 0.24]
        historySums: [2, 3]
        historyNone: "Bạn chưa chơi phiên nào"

        // The cloth on which the card lies.
        Surface {
            id: cloth

            width: parent.width
            height: 376
            radius: Theme.radius
            line: Theme.goldDark
            lineWidth: 4
            colors: [Theme.felt, Qt.darker(Theme.felt, 1.6)]
        }
        PotAmount {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 6
            width: 380
            height: 60
            game: game.code
            caption: "Hũ "
            bet: game.levels.bet
            fontSize: Theme.title
            horizontalAlignment: Text.AlignHCenter
        }
        Card {
            id: card

            anchors.horizontalCenter: parent.horizontalCenter
            y: 72
            width: 204
            height: 286
        }

        Row {
            x: 24
            y: 24
            height: 120
            spacing: 14

            Picture {
                anchors.verticalCenter: parent.verticalCenter
                width: 64
                height: 64
                source: "qrc:/Engine/art/icons/hourglass.svg"
            }
            Column {
                anchors.verticalCenter: parent.verticalCenter

                Label {
                    text: game.clock.text
                    color: game.clock.left > 0 && game.clock.left <= 5 ? Theme.gold : Theme.text
                    fontSize: 56
                    weight: Font.ExtraBold
                }
                Label { text: game.lastRound; fontSize: Theme.small }
            }
        }
        Row {
            anchors { right: parent.right; rightMargin: 24 }
            y: 24
            spacing: 10

            Repeater {
                model: 3

                Well {
                    id: slot

                    required property int index

                    width: 86
                    height: 120
                    radius: 10
                    active: index < game.collected.length

                    Picture {
                        anchors.centerIn: parent
                        width: 48
                        height: 48
                        opacity: 0.4
                        source: "qrc:/Engine/art/icons/star.svg"
                    }
                    Picture {
                        anchors { fill: parent; margins: 2 }
                        source: game.collected[slot.index] ?? ""
                    }
                }
            }
        }
        Label {
            anchors { right: parent.right; rightMargin: 24 }
            y: 144
            width: 278
            height: 34
            text: "Lá nổ hũ"
            fontSize: Theme.small
            horizontalAlignment: Text.AlignHCenter
        }
        AmountButton {
            id: lower

            x: 24
            y: 180
            width: 330
            height: 180
            face: Theme.redFace
            caption: "THẤP HƠN"
            picture: "qrc:/MiniGames/cao_thap/art/lower.svg"
            onClicked: game.decide(CaoThap.Move.Lower)
        }
        AmountButton {
            id: higher

            anchors { right: parent.right; rightMargin: 24 }
            y: lower.y
            width: lower.width
            height: lower.height
            face: Theme.greenFace
            caption: "CAO HƠN"
            picture: "qrc:/MiniGames/cao_thap/art/higher.svg"
            onClicked: game.decide(CaoThap.Move.Higher)
        }

        // The round so far: of each card its corner looks out.
        Well {
            anchors { top: cloth.bottom; topMargin: 12 }
            width: parent.width
            height: 84

            Label {
                anchors.fill: parent
                visible: !game.drawn.length
                text: "Lá tiếp theo cao hơn hay thấp hơn?"
                color: Theme.textSoft
                horizontalAlignment: Text.AlignHCenter
            }
            Item {
                anchors { fill: parent; leftMargin: 16; rightMargin: 16; topMargin: 8; bottomMargin: 4 }
                clip: true

                Row {
                    x: Math.min(0, parent.width - width)
                    spacing: -80

                    Repeater {
                        model: game.drawn

                        Picture {
                            required property string modelData

                            width: 124
                            height: 174
                            source: modelData
                        }
                    }
                }
            }
        }

        BetLevelButtons {
            id: levels

            anchors { left: parent.left; bottom: parent.bottom }
            buttonWidth: Math.min(120, take.x / game.levels.amounts.length - spacing)
            game: game
            levels: game.levels
            mayChoose: !game.playing
        }
        Element {
            anchors.fill: levels
            visible: game.playing
            touch.onClicked: game.keepLevel()
        }
        AmountButton {
            id: take

            anchors { right: start.left; rightMargin: 12; bottom: parent.bottom }
            width: 360
            height: Theme.touch
            face: Theme.goldFace
            caption: "LẤY GOLD"
            onClicked: game.decide(CaoThap.Move.Take)
        }
        Button {
            id: start

            anchors { right: parent.right; bottom: parent.bottom }
            implicitWidth: 230
            enabled: !game.playing && game.levels.bet > 0
            text: "Bắt đầu"
            stakes: true
            face: Theme.greenFace
            onClicked: game.begin()
        }

        TitleNotice { frame: frame; text: game.notice.text }
        // A loss stands where a win would.
        Surface {
            anchors.fill: take
            visible: game.loss.text
            radius: Theme.radius
            line: Theme.panelLine
            lineWidth: 2
            colors: [Theme.panel, Theme.night]

            Label {
                anchors { fill: parent; leftMargin: 14; rightMargin: 14; topMargin: 6; bottomMargin: 6 }
                text: game.loss.text
                fontSize: Theme.title
                fontSizeMode: Text.Fit
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Item { id: great; x: -8; y: 482; width: 760; height: 146 }
        WinBanner { id: banner; over: great; box: take; ground: frame.behind }
    }
}
