import QtQuick
import Engine
import Shell

// Between the player on the far side of a table and the cards in its middle.
GameTip {
    id: tip

    width: 1706
    height: 960
    enabled: false // touches go through
    backdrop: backdrop
    banner: banner

    Element {
        id: backdrop

        place: Qt.point(0, 250)
        pivot: Qt.point(0.5, 1)
        width: 1300
        height: 130
        opacity: 0

        Rectangle {
            anchors.fill: parent
            gradient: Gradient {
                orientation: Gradient.Horizontal
                GradientStop { position: 0; color: Theme.clear }
                GradientStop { position: 0.1; color: Theme.veil }
                GradientStop { position: 0.9; color: Theme.veil }
                GradientStop { position: 1; color: Theme.clear }
            }
        }
    }
    Label {
        id: banner

        visible: false
        place: Qt.point(-207, 250)
        pivot: Qt.point(0.5, 1)
        width: 700
        height: 86
        markup: `<font color="${Theme.bad}">Chú ý: </font>${tip.text}`
        fontSize: Theme.small
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
}
