import QtQuick
import Engine
import Chess

SlidingCardElement {
    id: slider

    property alias title: panel.title
    default property alias content: panel.content

    anchors.fill: parent
    visible: false
    card: panel

    Dimmer {}
    Panel {
        id: panel

        width: 940
        height: 600
        closable: true
        onCloseClicked: slider.close()
    }
}
