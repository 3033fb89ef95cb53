import QtQuick
import Engine
import Core

PopUpElement {
    id: popUp

    property alias title: card.title
    property alias closable: card.closable
    property alias cardWidth: card.width
    property alias cardHeight: card.height
    default property alias content: card.content

    signal closeClicked

    anchors.fill: parent
    visible: false
    card: card
    dimmer: dimmer

    Dimmer { id: dimmer }
    Panel {
        id: card

        anchors.centerIn: parent
        onCloseClicked: {
            popUp.close()
            popUp.closeClicked()
        }
    }
}
