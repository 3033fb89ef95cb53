import QtQuick
import Engine
import Windows

// Lies over a floating game until it is closed, or over a game that fills the screen: then in the
// middle of its darkened picture.
WindowPageElement {
    id: page

    property string title
    property string backdrop // of a game that fills the screen
    property bool mayClose: true
    default property alias content: body.data

    signal keptOpen // the player wanted to close it, and it may not

    anchors { fill: parent; margins: backdrop ? 0 : 8 }
    visible: false
    z: 100
    touch.draggable: true // takes the taps for what lies below

    Backdrop {
        visible: page.backdrop
        touch.draggable: true
        source: page.backdrop

        Rectangle { anchors.fill: parent; color: Theme.dim }
    }
    Surface {
        readonly property var ground: [Theme.panelDark, Theme.night]

        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; bottom: parent.bottom }
        anchors { topMargin: page.backdrop ? 100 : 0; bottomMargin: page.backdrop ? 24 : 0 }
        width: page.backdrop ? 1300 : parent.width
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 2
        colors: ground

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
}
