import QtQuick
import Engine

// Lies over a floating game until it is closed.
Element {
    id: page

    property string title
    property bool mayClose: true
    default property alias content: body.data

    signal keptOpen // the player wanted to close it, and it may not

    anchors { fill: parent; margins: 12 }
    visible: false
    z: 100
    touch.draggable: true // takes the taps for what lies below

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 2
        colors: [Theme.panelDark, Theme.night]
    }
    Label {
        x: Theme.padding
        height: Theme.touch
        text: page.title
        color: Theme.gold
        fontSize: Theme.heading
        weight: Font.ExtraBold
    }
    IconButton {
        anchors.right: parent.right
        icon: "back"
        onClicked: {
            if (page.mayClose)
                page.visible = false
            else
                page.keptOpen()
        }
    }
    Item { id: body; anchors { fill: parent; margins: Theme.gap; topMargin: Theme.touch } }
}
