import QtQuick
import Engine
import Cards

FirstTienLenTable {
    id: table

    width: 1706
    height: 960
    felt: view.felt
    seats: view.seats
    deck: view.deck
    hand: view.hand
    pile: view.pile
    buttons: view.buttons
    sort: sort
    sit: sit

    TienLenView {
        id: view

        table: table
        hand.inserts: true
        arranging: "Chạm để chọn bài. Giữ một lá rồi kéo sang chỗ khác, hoặc chạm Xếp bài."

        Button {
            id: sort

            text: "Xếp bài"
            face: Theme.quietFace
            onClicked: table.sortCard()
        }
        Button {
            id: sit

            text: "Vào chơi"
            stakes: true
            face: Theme.greenFace
            onClicked: table.requestEnterPlace()
        }
    }
}
