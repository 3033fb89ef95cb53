import QtQuick
import Engine
import Chess

SlidingCardElement {
    id: slider

    property alias title: panel.title
    property real contentHeight
    default property alias content: panel.content

    anchors.fill: parent
    visible: false
    card: panel
    onPageChanged: dimmer.enabled = true
    onClosed: dimmer.enabled = false // the clocks run

    Dimmer { id: dimmer }
    Panel {
        id: panel

        width: 940
        height: slider.contentHeight + 84 + 2 * Theme.padding // and the title
        closable: true
        onCloseClicked: slider.close()
    }
}
