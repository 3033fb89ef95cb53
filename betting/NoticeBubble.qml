import QtQuick
import Engine
import Betting

NoticeBubbleElement {
    id: bubble

    property alias fontSize: label.fontSize

    visible: false
    z: 40
    width: label.implicitWidth + 2 * Theme.padding
    height: label.implicitHeight + Theme.padding

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 4
        colors: [Theme.panel, Theme.night]
    }
    Label {
        id: label

        anchors.fill: parent
        text: bubble.text
        color: Theme.gold
        fontSize: Theme.title
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
