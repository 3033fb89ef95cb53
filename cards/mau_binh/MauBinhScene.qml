pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Table
import Cards

MauBinhTable {
    id: table

    width: 1706
    height: 960
    felt: frame.felt
    seats: frame.seats
    deck: deck
    hand: ownHand
    buttons: ({
        [MauBinhTable.Btn.Done]: done,
        [MauBinhTable.Btn.Rearrange]: rearrange,
        [MauBinhTable.Btn.Submit]: submit
    })
    hands: ({
        [MauBinhTable.Spot.Own]: ownHand,
        [MauBinhTable.Spot.Right]: rightHand,
        [MauBinhTable.Spot.Top]: topHand,
        [MauBinhTable.Spot.Left]: leftHand
    })

    component Rows: Hand {
        anchor: Qt.point(0, 0)
        rows: [5, 5, 3]
        tapRaises: false
    }
    component SmallRows: Rows {
        enabled: false
        width: 306
        height: 295
        size: 0.58
        step: 92
        rowStep: 142
    }

    TableFrame {
        id: frame

        table: table
        overlay: BestHand { game: BestHand.MauBinh }
        watchingAt: 1560
        remarkAt: 330
        bannerAt: 344
        countdownAt: 400
        bandRoom: 590 // between the rows at both sides
        rules: "Kéo lá này thả lên lá kia để đổi chỗ.\n\n"
               + "Mỗi người xếp 13 lá bài thành ba chi: hai chi 5 lá và chi trên cùng 3 lá.\n"
               + "• Chi dưới phải mạnh hơn hoặc bằng chi trên, nếu không là binh lủng.\n"
               + "• Từ yếu đến mạnh: mậu thầu, đôi, thú (hai đôi), sám cô (ba lá cùng số), sảnh, "
               + "thùng, cù lũ (sám cô và một đôi), tứ quý, thùng phá sảnh.\n"
               + "• So từng chi với từng người. Thắng một người cả ba chi thì ăn gấp đôi.\n"
               + "• Thắng trắng: lục phé bôn (sáu đôi), ba thùng, ba sảnh, sảnh rồng.\n"
               + "• Thua một ván có thể mất gấp nhiều lần mức cược, vì tính theo từng chi."
        spots: [
            { at: Qt.point(118, 124), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(1588, 640), side: -1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(690, 844), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(118, 640), side: 1, fan: Qt.point(0, 0), room: 0 }
        ]

        SmallRows { id: rightHand; place: Qt.point(1309, 640) }
        SmallRows { id: topHand; place: Qt.point(969, 804) }
        SmallRows { id: leftHand; place: Qt.point(397, 640) }
        Deck { id: deck; anchor: Qt.point(0, 0); place: Qt.point(853, 600) }
        Band {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 360 - height / 2
            visible: table.caption.text && !table.banner.text && !table.countdown.running
            text: table.caption.text
            fontSize: Theme.title
        }
        Rows {
            id: ownHand

            fixed: table.moving // his rows are on their way
            place: Qt.point(853, 272)
            width: 700
            height: 530
            step: 122
            rowStep: 146
        }
        Repeater {
            model: table.rowNames

            Surface {
                required property int index
                required property string modelData
                readonly property bool isWrong: table.wrongRows[index]

                x: 250
                // Beside the middle of what is seen of them: each but the lowest lies under another.
                y: 960 - 272 + 146 * (1 - index) - (index > 0 ? 39 : 0) - height / 2
                width: 260
                height: 52
                radius: Theme.radius
                line: isWrong ? Theme.text : Theme.panelLine
                lineWidth: 3
                colors: isWrong ? [Theme.redFace[1], Theme.redFace[2]] : [Theme.panel, Theme.panelDark]

                Label {
                    anchors { fill: parent; margins: 8 }
                    text: parent.modelData
                    weight: Font.ExtraBold
                    fontSizeMode: Text.HorizontalFit
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
        MoveButtons {
            table: table

            Button { id: done; text: "Thu nhỏ"; face: Theme.quietFace; onClicked: table.changeMode(false) }
            Button { id: rearrange; text: "Xếp tiếp"; face: Theme.quietFace; onClicked: table.changeMode(true) }
            Button {
                id: submit

                text: "Xếp xong"
                face: Theme.greenFace
                stakes: true
                onClicked: table.subMidCard()
            }
        }
    }
}
