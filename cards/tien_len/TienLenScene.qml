import QtQuick
import Cards

TienLenTable {
    id: table

    width: 1706
    height: 960
    felt: view.felt
    seats: view.seats
    deck: view.deck
    hand: view.hand
    pile: view.pile
    buttons: view.buttons

    TienLenView { id: view; table: table }
}
