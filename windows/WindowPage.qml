import QtQuick
import Engine
import Windows

// Lies over a floating game, or over a whole screen, until it is closed.
WindowPageElement {
    id: page

    property string title
    property bool fillsScreen
    property bool mayClose: true
    default property alias content: body.data

    signal keptOpen // the player wanted to close it, and it may not

    anchors { fill: parent; margins: fillsScreen ? 0 : 12 }
    visible: false
    z: 100
    touch.draggable: true // takes the taps for what lies below

    WindowFill {
        visible: page.fillsScreen
        touch.draggable: true

        Surface { anchors.fill: parent; colors: [Theme.panelDark, Theme.night] }
    }
    Surface {
        anchors.fill: parent
        visible: !page.fillsScreen
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 2
        colors: [Theme.panelDark, Theme.night]
    }
    IconButton {
        id: back

        icon: "back"
        onClicked: {
            if (page.mayClose)
                page.visible = false
            else
                page.keptOpen()
        }
    }
    Label {
        anchors.left: back.right
        height: Theme.touch
        text: page.title
        color: Theme.gold
        fontSize: Theme.heading
        weight: Font.ExtraBold
    }
    Item { id: body; anchors { fill: parent; margins: Theme.gap; topMargin: Theme.touch } }
}
