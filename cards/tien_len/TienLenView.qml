import QtQuick
import Engine
import Table
import Cards

// What both tables of Tien Len show.
TableFrame {
    id: frame

    readonly property TienLenTable game: table as TienLenTable
    readonly property alias deck: deck
    readonly property alias hand: hand
    readonly property alias pile: pile
    readonly property var buttons: ({
        [TienLenTable.Btn.Fire]: fire,
        [TienLenTable.Btn.Pass]: pass,
        [TienLenTable.Btn.Unselect]: unselect
    })
    property string arranging: "Chạm để chọn bài. Kéo lá này thả lên lá kia để đổi chỗ."
    default property alias more: extras.data // above the player's own seat

    remarkAt: 540 // above the buttons, beside the cards that have been played
    remarksAtRight: true
    rules: "Mỗi người có 13 lá bài. Ai hết bài trước thì thắng.\n"
           + "• Thứ tự từ thấp đến cao: 3 đến 10, J, Q, K, A, 2. Cùng số thì so chất: bích, tép, rô, cơ.\n"
           + "• Đánh lá lẻ, đôi, sám cô, đôi thông hoặc sảnh từ 3 lá (không có 2).\n"
           + "• Bài đánh ra phải cùng loại, cùng số lá và lớn hơn bài trên bàn.\n"
           + "• Ba đôi thông chặt một heo (lá 2). Tứ quý chặt cả đôi heo và ba đôi thông. Bốn đôi thông "
           + "chặt cả tứ quý.\n"
           + "• Ai không đánh được lá nào thì bị cóng.\n"
           + "• Thắng trắng: tứ quý heo, sáu đôi, năm đôi thông hoặc sảnh rồng.\n"
           + "• Thua một ván có thể mất gấp nhiều lần mức cược, nhất là khi bị cóng hay còn heo.\n\n"
           + arranging
    spots: [
        { at: Qt.point(118, 124), side: 1, fan: Qt.point(65, 0), room: 800 },
        { at: Qt.point(1588, 576), side: -1, fan: Qt.point(-44, 0), room: 264, below: 76,
          cards: Qt.point(0, -14) },
        { at: Qt.point(853, 844), side: 1, fan: Qt.point(44, 0), room: 264, below: 76 },
        { at: Qt.point(118, 576), side: 1, fan: Qt.point(44, 0), room: 264, below: 76,
          cards: Qt.point(0, -14) }
    ]
    bandRoom: 430 // between the hands that lie open at both sides
    countdownAt: 450
    countdownSize: 80
    watchingAt: 1330

    overlay: BestHand { game: BestHand.TienLen }

    TrickPile { id: pile; anchors.centerIn: parent; anchors.verticalCenterOffset: -30 }
    Deck { id: deck; anchors.centerIn: pile }
    Hand {
        id: hand

        x: 236
        y: 960 - height
        width: 1204 // a thumb that misses the highest card hits no button
        height: 310
        step: 87
        pivot: Qt.point(0.5, 0.4) // the middle of the cards that aren't raised
    }
    Column {
        id: extras

        anchors { left: parent.left; bottom: parent.bottom; leftMargin: 10; bottomMargin: 240 }
    }
    MoveButtons {
        table: frame.table

        MoveButton {
            id: pass

            text: "Bỏ lượt"
            face: frame.game.canPass ? Theme.redFace : Theme.offFace
            onClicked: frame.game.act(TienLenTable.Btn.Pass)
        }
        Button { // between the two, for a thumb that misses "Đánh"
            id: unselect

            text: "Bỏ chọn"
            face: hand.raised.length ? Theme.quietFace : Theme.offFace
            onClicked: frame.game.unselect()
        }
        MoveButton {
            id: fire

            text: "Đánh"
            face: frame.game.canFire ? Theme.greenFace
                  : hand.raised.length ? Theme.offFace : Theme.quietFace
            onClicked: frame.game.act(TienLenTable.Btn.Fire)
        }
    }
}
