import QtQuick
import Engine
import Core
import Shell
import Lobby

// What all services look like: a backdrop, a bar with their name and the way back in the corners, and their
// content below it.
WindowFill {
    id: frame

    required property ServicePanel panel
    // Between the middle and the sides of its backdrop, which are darker.
    readonly property var ground: [Theme.panelDark, Qt.tint(Theme.panelDark, Qt.alpha(Theme.night, 0.35))]
    property alias title: title.text
    property alias tools: tools.data // in the bar, where the content ends or before the way out
    property real foot: 24 // free below the content; lists run to the edge of the screen
    property bool tellsGold // that he has, below the title
    property bool nested // which leads to the start of the service, not out of it
    default property alias content: body.data

    touch.draggable: true

    Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
    Rectangle { anchors.fill: parent; color: Theme.dim }
    Item { // as wide as the field, and as high as the window
        anchors.horizontalCenter: parent.horizontalCenter
        width: 1706
        height: parent.height

        Item {
            id: body

            anchors { fill: parent; topMargin: bar.height; leftMargin: 64; rightMargin: 64; bottomMargin: frame.foot }
            enabled: frame.panel.isOpen
        }
    }
    Corners {
        outermost: 50

        NewsRoom {
            x: title.x + title.implicitWidth + Theme.padding
            y: 26
            width: Math.min(900, tools.x - Theme.padding - x)
            height: 92
        }
        SlidingPart {
            id: bar

            width: parent.width
            height: 144
            enabled: frame.panel.isOpen
            anchor: Qt.point(0.5, 1)
            pivot: Qt.point(0.5, 1)
            away: Qt.point(0, 160)

            Label {
                id: title

                anchors { left: frame.nested ? back.right : parent.left; leftMargin: frame.nested ? Theme.gap : 64 }
                height: frame.tellsGold ? 96 : parent.height
                color: Theme.gold
                fontSize: Theme.title
                weight: Font.ExtraBold
            }
            Row {
                anchors { left: title.left; top: title.bottom; topMargin: -12 }
                visible: frame.tellsGold
                spacing: 12

                Picture { width: 40; height: 40; source: "qrc:/Engine/art/coin.svg" }
                Label { height: 40; text: MoneyManager.shownChips }
            }
            IconButton {
                id: back

                x: 50 // its face begins where the content does
                anchors.verticalCenter: parent.verticalCenter
                visible: frame.nested
                icon: "back"
                onClicked: frame.panel.back()
            }
            Row {
                id: tools

                x: Math.min((parent.width + body.width) / 2, close.x - Theme.padding) - width
                anchors.verticalCenter: parent.verticalCenter
                spacing: Theme.gap
            }
            IconButton {
                id: close

                anchors { right: parent.right; rightMargin: 50; verticalCenter: parent.verticalCenter }
                visible: !frame.nested
                icon: "close"
                face: Theme.redFace
                onClicked: frame.panel.back()
            }
        }
    }
}
