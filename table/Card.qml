import QtQuick
import Engine
import Table

CardElement {
    id: card

    width: 160
    height: 224
    art: "qrc:/Table/art/cards/"

    Picture {
        anchors { fill: parent; margins: -12; topMargin: -8; bottomMargin: -16 }
        z: -1
        source: "qrc:/Table/art/card_shadow.svg"
    }
    Surface {
        anchors { fill: parent; margins: 1 } // its picture has a clear rim, for smooth edges
        visible: card.covered || card.shaded
        radius: 12
        colors: [card.covered ? Theme.dim : Theme.shade]
    }
    Surface {
        anchors { fill: parent; margins: -3 }
        visible: card.marked
        radius: 15
        line: Theme.gold
        lineWidth: 7
        colors: [Theme.clear]
    }
}
