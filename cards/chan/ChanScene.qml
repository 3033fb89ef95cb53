import QtQuick
import Engine
import Table
import Cards

ChanTable {
    id: table

    width: 1706
    height: 960
    felt: frame.felt
    seats: frame.seats
    deck: deck
    hand: hand
    shown: shown
    doors: ({
        [ChanTable.Spot.Own]: ownDoor,
        [ChanTable.Spot.Right]: rightDoor,
        [ChanTable.Spot.Top]: topDoor,
        [ChanTable.Spot.Left]: leftDoor
    })
    pairs: ({
        [ChanTable.Spot.Own]: ownPairs,
        [ChanTable.Spot.Right]: rightPairs,
        [ChanTable.Spot.Top]: topPairs,
        [ChanTable.Spot.Left]: leftPairs
    })

    // The place is the middle of the first card.
    component Line: CardLine {
        anchor: Qt.point(0, 0)
        width: 63
        height: 180
        step: Qt.point(56, 0)
        room: 336
    }
    component PairLine: Line {
        below: 44
        room: 224
    }

    TableFrame {
        id: frame

        table: table
        seats.back: "qrc:/Cards/chan/art/back.svg"
        seats.backWidth: 39
        countdownAt: 640
        hasSuits: false // its cards have others
        rules: "Mỗi người có 19 lá bài, người đánh trước có 20 lá.\n"
               + "• Hai lá giống hệt nhau là chắn. Hai lá cùng số khác chất là cạ.\n"
               + "• Đến lượt, ăn lá bài ở cửa bằng một lá cùng số trên tay rồi đánh ra một lá khác, "
               + "hoặc bốc nọc.\n"
               + "• Lá vừa bốc giúp ai tròn bài với ít nhất sáu chắn thì người đó ù.\n\n"
               + "Ở bàn này, máy đánh bài giúp tất cả mọi người. Rời bàn giữa ván thì máy đánh tiếp đến hết "
               + "ván, thắng thua vẫn tính vào Gold của bạn."
        card: Card {
            width: 84
            height: 240
            art: "qrc:/Cards/chan/art/"
        }
        spots: [
            { at: Qt.point(118, 124), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(1588, 576), side: -1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(853, 844), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(118, 576), side: 1, fan: Qt.point(0, 0), room: 0 }
        ]

        PairLine { id: ownPairs; place: Qt.point(480, 382) }
        Line { id: ownDoor; place: Qt.point(790, 348); room: 510 }
        PairLine { id: leftPairs; place: Qt.point(342, 610); room: 190 }
        Line { id: leftDoor; place: Qt.point(600, 576); room: 170 }
        PairLine { id: rightPairs; place: Qt.point(1364, 610); step: Qt.point(-56, 0); room: 190 }
        Line { id: rightDoor; place: Qt.point(1106, 576); step: Qt.point(-56, 0); room: 170 }
        PairLine { id: topPairs; place: Qt.point(700, 850); step: Qt.point(-56, 0) }
        Line { id: topDoor; place: Qt.point(1074, 850); room: 270 }

        Deck {
            id: deck

            anchor: Qt.point(0, 0)
            place: Qt.point(853, 576)
            width: 63
            height: 180
            back: "qrc:/Cards/chan/art/back.svg"
        }
        Hand {
            id: hand

            x: 240
            y: 960 - height
            width: 1460
            height: 248
            step: 71
            enabled: false // nothing is played out of it
        }
        CardLine {
            id: shown

            anchor: Qt.point(0, 0)
            place: Qt.point(266, 490) // between the banner and the countdown
            z: 100
            step: Qt.point(62, 0) // each shows its whole sign
            room: 1178
            size: 0.86
        }
        Surface {
            x: 12
            y: 640 // over the player's own seat
            width: 212
            height: 80
            visible: !table.watches && !table.loading
            radius: 20
            line: Theme.panelLine
            lineWidth: 2
            colors: [Theme.panel, Theme.panelDark]

            Label {
                anchors.fill: parent
                text: "Máy đánh bài\ngiúp bạn"
                fontSize: Theme.small
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
