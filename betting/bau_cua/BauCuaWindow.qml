pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Windows
import Betting

BauCua {
    id: game

    readonly property bool betting: room.phase === BauCuaRoom.Bet

    width: 1520
    height: 900
    place: Qt.point(0, 0)
    visible: false
    dice: dice
    notice: notice
    otherChip: other.field
    strip: results.strip
    onChipChanged: if (chip) other.visible = false

    WindowFrame {
        game: game
        hasHistory: false
        guide: "Ba viên xúc xắc được lắc trong bát, mỗi mặt là một hình: bầu, cua, tôm, cá, gà, hươu.\n"
               + "• Khi đang ĐẶT CƯỢC, hãy chọn chip, chạm vào các hình muốn đặt rồi chạm Xác nhận.\n"
               + "• Hình ra ở mấy viên thì thắng bấy nhiêu lần cược, và nhận lại cược.\n"
               + "• Hình không ra thì mất cược."
        tools: [
            IconButton { icon: "history"; onClicked: history.visible = true },
            IconButton { icon: "chat"; onClicked: chat.change() }
        ]

        BauCuaResults {
            id: results

            anchors { top: parent.top; bottom: parent.bottom }
            game: game
        }
        Grid {
            id: board

            x: 192
            columns: 3
            spacing: 11

            BauCuaField { face: BauCuaRoom.Gourd; name: "Bầu"; game: game }
            BauCuaField { face: BauCuaRoom.Crab; name: "Cua"; game: game }
            BauCuaField { face: BauCuaRoom.Shrimp; name: "Tôm"; game: game }
            BauCuaField { face: BauCuaRoom.Fish; name: "Cá"; game: game }
            BauCuaField { face: BauCuaRoom.Rooster; name: "Gà"; game: game }
            BauCuaField { face: BauCuaRoom.Deer; name: "Hươu"; game: game }
        }
        BauCuaChips {
            anchors { left: board.left; bottom: parent.bottom }
            game: game
            typing: other.visible
            onOtherClicked: other.visible = true
        }
        OtherChip {
            id: other

            anchors { left: board.left; bottom: parent.bottom; bottomMargin: 128 }
            game: game
        }
        Item {
            anchors { right: parent.right; top: parent.top; bottom: parent.bottom }
            width: 380

            Label {
                anchors { left: parent.left; right: countdown.left; rightMargin: 12 }
                height: 56
                text: game.room.caption
                color: Theme.gold
                fontSize: Theme.heading
                fontSizeMode: Text.HorizontalFit
                weight: Font.ExtraBold
            }
            Label {
                id: countdown

                anchors.right: parent.right
                height: 56
                text: game.room.countdown
                color: game.betting && game.room.secondsLeft <= 5 ? Theme.redFace[0] : Theme.text
                fontSize: Theme.title
                weight: Font.ExtraBold
            }
            Label {
                y: 52
                height: 36
                text: game.room.number
                color: Theme.textSoft
                fontSize: Theme.small
            }
            PictureDice {
                id: dice

                anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 92 }
                z: 1
            }
            Row {
                anchors { bottom: accept.top; bottomMargin: 8 }
                spacing: 10

                Button {
                    implicitWidth: 140
                    enabled: game.betting && game.canRepeat
                    text: "Như cũ"
                    fontSize: 30
                    face: Theme.quietFace
                    onClicked: game.repeatLast()
                }
                Button {
                    implicitWidth: 100
                    enabled: game.betting && game.canDouble
                    text: "x2"
                    face: Theme.quietFace
                    onClicked: game.doubleLast()
                }
                Button {
                    implicitWidth: 120
                    enabled: game.betting && game.laidOut.length
                    text: "Xóa"
                    fontSize: 30
                    face: Theme.redFace
                    onClicked: game.takeBack()
                }
            }
            Button {
                id: accept

                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                implicitHeight: 116
                enabled: game.betting && game.laidOut.length && !game.sending
                text: "Xác nhận"
                stakes: true
                fontSize: Theme.heading
                face: Theme.greenFace
                onClicked: game.confirm()
            }
        }
    }
    BetHistoryPage {
        id: history

        history: game.history
        titles: ["Phiên", "Thời gian", "Đặt", "Kết quả", "Nhận"]
        shares: [0.14, 0.2, 0.26, 0.24, 0.16]
        sums: [4]
    }
    BetChat {
        id: chat

        anchors { left: parent.left; top: parent.top; bottom: parent.bottom }
        anchors { margins: 20; topMargin: 112 }
        width: 600
        title: "Thế giới"
        forAll: true
    }
    NoticeBubble { id: notice }
}
