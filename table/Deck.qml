pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Table

DeckElement {
    id: deck

    property string back: "qrc:/Table/art/cards/back.svg"

    visible: false
    width: 160
    height: 224

    Repeater {
        model: 5

        Picture {
            required property int index

            x: -2 * index
            y: -3 * index
            width: deck.width
            height: deck.height
            source: deck.back
        }
    }
}
