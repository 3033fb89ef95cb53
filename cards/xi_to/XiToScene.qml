import QtQuick
import Engine
import Table
import Cards

XiToTable {
    id: table

    width: 1706
    height: 960
    felt: frame.felt
    seats: frame.seats
    chips: frame.chips
    deck: deck
    pot: pot
    panel: panel
    buttons: controls.buttons

    TableFrame {
        id: frame

        table: table
        hasSuits: false // the pot lies there
        watchingAt: 1560
        countdownAt: 440
        remarkAt: 520 // between the pot and his stake
        rules: "Mỗi người được chia năm lá bài, lá đầu úp. Cứ thêm một lá lại cược.\n"
               + "• Theo: đặt bằng người đặt cao nhất. Tố: đặt thêm. Úp: bỏ ván này.\n"
               + "• Tất tay: đặt hết Gold, nhưng không quá giới hạn của bàn.\n"
               + "• Còn lại một mình hoặc bài mạnh nhất thì thắng, ăn mỗi người không quá số mình đã đặt.\n"
               + "• Từ yếu đến mạnh: mậu thầu, đôi, thú, sám cô, sảnh, thùng, cù lũ, tứ quý, "
               + "thùng phá sảnh."
        spots: [
            { at: Qt.point(390, 124), side: 1, fan: Qt.point(112, 0), room: 290, size: 1,
              bet: Qt.point(510, -190) },
            { at: Qt.point(1366, 190), side: -1, fan: Qt.point(-60, 0), room: 152, size: 0.62,
              bet: Qt.point(-90, -170) },
            { at: Qt.point(1588, 700), side: -1, fan: Qt.point(-42, 0), room: 168,
              cards: Qt.point(0, 32), bet: Qt.point(-282, 142) },
            { at: Qt.point(118, 700), side: 1, fan: Qt.point(42, 0), room: 168,
              bet: Qt.point(282, 110) },
            { at: Qt.point(118, 330), side: 1, fan: Qt.point(42, 0), room: 168,
              bet: Qt.point(282, -152) }
        ]
        overlay: [
            BettingButtons { id: controls; table: table; covered: panel.visible },
            BetPanel { id: panel; anchors.horizontalCenter: parent.horizontalCenter; y: 10 }
        ]

        ChipPile { id: pot; anchor: Qt.point(0, 0); place: Qt.point(853, 500); scale: 1.3 }
        Deck { id: deck; anchor: Qt.point(0, 0); place: Qt.point(853, 700) }
        Picture {
            parent: table.secretCard ?? table
            anchors { left: parent.left; bottom: parent.bottom; margins: 8 }
            anchors.bottomMargin: 48 // above what the hand is worth
            visible: table.secretCard
            width: 44
            height: 44
            source: "qrc:/Cards/xi_to/art/secret.svg"
        }
    }
}
