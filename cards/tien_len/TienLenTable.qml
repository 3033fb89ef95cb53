import QtQuick
import Engine
import Table
import Cards

TienLenTable {
    id: table

    width: 1706
    height: 960
    felt: frame.felt
    seats: frame.seats
    deck: deck
    hand: hand
    pile: pile
    tlmnBtnList: ({
        [TienLenTable.Btn.Fire]: fire,
        [TienLenTable.Btn.Pass]: pass,
        [TienLenTable.Btn.Unselect]: unselect
    })

    TableFrame {
        id: frame

        table: table
        spots: [
            { at: Qt.point(118, 124), side: 1, fan: Qt.point(65, 0) },
            { at: Qt.point(1588, 560), side: -1, fan: Qt.point(0, 55) },
            { at: Qt.point(853, 844), side: 1, fan: Qt.point(55, 0) },
            { at: Qt.point(118, 560), side: 1, fan: Qt.point(0, 55) }
        ]

        TrickPile { id: pile; anchors.centerIn: parent; anchors.verticalCenterOffset: -30 }
        Deck { id: deck; anchors.centerIn: pile }
        Hand {
            id: hand

            x: 236
            y: 960 - height
            width: 1240
            height: 310
            pivot: Qt.point(0.5, 0.4) // the middle of the cards that aren't raised
        }
    }
    Column {
        anchors { right: parent.right; bottom: parent.bottom; margins: 8 }

        Button { id: unselect; text: "Bỏ chọn"; face: Theme.quietFace }
        Button { id: pass; text: "Bỏ lượt"; face: Theme.redFace }
        Button { id: fire; text: "Đánh"; face: Theme.greenFace }
    }
}
