import QtQuick
import Engine
import Betting

NoticeBubbleElement {
    id: bubble

    anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: Theme.padding - 20 }
    visible: false
    z: 120 // also over a page that he has opened since his bet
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
        fontSize: bubble.text.split("\n").length > 2 ? Theme.small : 36 // what lies below stays free
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
