pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Windows
import Betting

TaiXiu {
    id: game

    width: 1504
    height: 830
    place: Qt.point(0, 0)
    visible: false
    bowl: bowl
    notice: notice
    onWon: swelling.restart()

    SequentialAnimation {
        id: swelling

        NumberAnimation { target: frame.purse; property: "scale"; from: 1; to: 1.5; duration: 2000 }
        NumberAnimation { target: frame.purse; property: "scale"; to: 1; duration: 100 }
    }

    WindowFrame {
        id: frame

        game: game
        hasHistory: false
        balance: game.balance
        guide: "Ba viên xúc xắc được lắc trong bát. Tổng từ 11 điểm trở lên là Tài, từ 10 điểm "
               + "trở xuống là Xỉu.\n"
               + "• Khi đồng hồ báo ĐẶT CỬA, hãy chọn cửa, nhập số Gold rồi chạm Đặt.\n"
               + "• Hai cửa được cân cho bằng nhau, phần thừa trả lại người đặt sau.\n"
               + "• Bật Nặn để tự tay mở bát."
        tools: [
            IconButton { icon: "history"; onClicked: history.visible = true },
            IconButton {
                icon: "graph"
                onClicked: {
                    track.visible = true
                    game.records.askRounds()
                }
            },
            IconButton { icon: "edit"; onClicked: chat.change() }
        ]

        TaiXiuSide { side: TaiXiuRoom.Tai; game: game }
        TaiXiuSide { anchors.right: parent.right; side: TaiXiuRoom.Xiu; game: game }
        DiceBowl {
            id: bowl

            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 36 }
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            y: -8
            height: 44
            spacing: Theme.gap

            Label { height: parent.height; text: TaiXiuRoom.number; color: Theme.textSoft }
            Row {
                height: parent.height
                visible: TaiXiuRoom.phase === TaiXiuRoom.Result && TaiXiuRoom.secondsLeft >= 0
                         && bowl.dice.length

                Picture { width: 40; height: 40; source: "qrc:/Engine/art/icons/hourglass.svg" }
                Badge {
                    text: game.awaitsGain && TaiXiuRoom.secondsLeft
                          ? `Trả thưởng sau ${TaiXiuRoom.secondsLeft} giây` : TaiXiuRoom.secondsLeft
                    face: Theme.quietFace
                }
            }
        }
        StakeKeys {
            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: -16 }
            pad: game.pad
            onSent: game.bet()
        }
        TaiXiuRoad {
            anchors { left: parent.left; right: peek.left; bottom: parent.bottom }
            anchors.rightMargin: Theme.gap
            onPicked: fromNewest => game.records.openMatch(fromNewest)
        }
        Button {
            id: peek

            anchors { right: parent.right; bottom: parent.bottom; bottomMargin: -6 }
            implicitWidth: 190
            enabled: TaiXiuRoom.phase !== TaiXiuRoom.Balance
                     && TaiXiuRoom.phase !== TaiXiuRoom.Result
            text: "Nặn"
            face: bowl.peeks ? Theme.goldFace : Theme.quietFace
            onClicked: bowl.changePeeking()
        }
        BetChat {
            id: chat

            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: -16 }
            width: 568
            height: 586
            title: "Ghi chú riêng"
            placeholder: "Nhập ghi chú…"
            phrases: ["Phiên này về Tài", "Phiên này về Xỉu", "Đang đỏ, theo tiếp", "Đang đen, nghỉ một phiên"]

            Label { // what the chat hides
                anchors { right: parent.right; rightMargin: Theme.touch }
                height: Theme.touch - 8
                text: bowl.total || TaiXiuRoom.countdown
                color: bowl.total ? bowl.winnersFace[0] : bowl.urgencies[TaiXiuRoom.urgency]
                fontSize: Theme.heading
                weight: Font.ExtraBold
            }
            Connections {
                target: game.pad
                function onChanged() {
                    if (game.pad.side >= 0)
                        chat.visible = false
                }
            }
        }
    }
    BetHistoryPage {
        id: history

        history: game.history
        titles: ["Phiên", "Thời gian", "Cửa", "Kết quả", "Đặt", "Trả lại", "Nhận"]
        shares: [0.13, 0.2, 0.09, 0.16, 0.14, 0.14, 0.14]
        sums: [4, 5, 6]
    }
    WindowPage {
        id: track

        title: "Thống kê phiên"

        TaiXiuTrack { anchors.fill: parent; records: game.records }
    }
    WindowPageElement {
        anchors { fill: parent; margins: 12 }
        z: 110
        visible: game.records.showsMatch
        touch.draggable: true // nothing below is meant

        Surface { anchors.fill: parent; radius: Theme.radius; colors: [Theme.dim] }
        TaiXiuMatch { anchors.centerIn: parent; records: game.records }
    }
    NoticeBubble { id: notice }
}
