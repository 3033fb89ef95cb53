import QtQuick
import Table
import Cards

PokerTable {
    id: table

    // When all are compared. In the corner of the table they lie above their player.
    function openHand(side, x, y) {
        return { fan: Qt.point(48 * side, 0), room: 48, size: 0.75, cards: Qt.point(x, y) }
    }

    width: 1706
    height: 960
    felt: frame.felt
    seats: frame.seats
    chips: frame.chips
    deck: deck
    pot: pot
    panel: panel
    middle: middle
    buttons: controls.buttons

    TableFrame {
        id: frame

        table: table
        hasSuits: false // the pot lies there
        watchingAt: 1560
        leavingNotice.width: 440 // beside the first face
        countdownAt: 640
        remarkAt: panel.visible ? 501 : 538 // between the cards and the chips, or beside the panel there
        remarksAtRight: panel.visible
        remarkRoom: panel.visible ? 230 : 1040
        seats.seatSize: 0.78
        seats.resultWidth: 228
        seats.areHandsOpen: table.handsOpen
        rules: "Mỗi người có hai lá bài riêng, năm lá giữa bàn là bài chung.\n"
               + "• Bốn vòng cược: trước khi mở bài, sau ba lá đầu, lá thứ tư và lá cuối.\n"
               + "• Theo: đặt bằng người đặt cao nhất. Tố: đặt thêm. Úp: bỏ ván này.\n"
               + "• Năm lá mạnh nhất trong bảy lá quyết định ai thắng."
        spots: [
            { at: Qt.point(580, 116), side: 1, fan: Qt.point(118, 0), room: 118, size: 1,
              bet: Qt.point(150, -218) },
            { at: Qt.point(1330, 160), side: -1, fan: Qt.point(-40, 0), room: 40, size: 0.5,
              open: table.openHand(-1, 0, 0), bet: Qt.point(-415, -162) },
            { at: Qt.point(1600, 556), side: -1, fan: Qt.point(-40, 0), room: 40, size: 0.5,
              open: table.openHand(-1, 0, 0), bet: Qt.point(-440, 0) },
            { at: Qt.point(1600, 760), side: -1, fan: Qt.point(-40, 0), room: 40, size: 0.5,
              open: table.openHand(-1, 0, 31), bet: Qt.point(-440, 90) },
            { at: Qt.point(1180, 850), side: -1, fan: Qt.point(-40, 0), room: 40, size: 0.5,
              open: table.openHand(-1, 0, 0), bet: Qt.point(-120, 184) },
            { at: Qt.point(620, 850), side: 1, fan: Qt.point(40, 0), room: 40, size: 0.5,
              open: table.openHand(1, 0, 0), bet: Qt.point(40, 184) },
            { at: Qt.point(106, 760), side: 1, fan: Qt.point(40, 0), room: 40, size: 0.5,
              open: table.openHand(1, 0, 31), bet: Qt.point(440, 90) },
            { at: Qt.point(106, 556), side: 1, fan: Qt.point(40, 0), room: 40, size: 0.5,
              open: table.openHand(1, 0, 0), bet: Qt.point(440, 0) },
            { at: Qt.point(270, 160), side: 1, fan: Qt.point(40, 0), room: 40, size: 0.5,
              open: table.openHand(1, -233, -195), bet: Qt.point(217, -162) }
        ]
        overlay: [
            BettingButtons { id: controls; table: table; covered: panel.visible },
            BetRow { id: panel; anchors.horizontalCenter: parent.horizontalCenter; y: 525 }
        ]

        ChipPile { id: pot; anchor: Qt.point(0, 0); place: Qt.point(853, 660); scale: 1.2 }
        CardLine {
            id: middle

            anchor: Qt.point(0, 0)
            place: Qt.point(597, 520)
            width: 120
            height: 168
            step: Qt.point(128, 0)
            room: 512
        }
        Deck { id: deck; anchor: Qt.point(0, 0); place: Qt.point(853, 520); scale: 0.6 }
    }
}
