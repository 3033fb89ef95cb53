import QtQuick
import Engine

// A page of the web in a frame of the game. The frame stands still and nothing lies over the page,
// since phones draw pages above everything, in the place that they had at first.
Element {
    id: frame

    property alias title: caption.text
    readonly property alias page: page

    signal closeClicked

    anchors.fill: parent
    visible: false

    Dimmer {}
    Plate { id: plate; anchors { fill: page; margins: -14; topMargin: -100 } }
    Element {
        id: page

        anchors.fill: parent
        anchors { topMargin: parent.height / 10 + 40; bottomMargin: parent.height / 10 - 40 }
        anchors { leftMargin: parent.width / 10; rightMargin: parent.width / 10 }
    }
    Label {
        id: caption

        anchors { horizontalCenter: parent.horizontalCenter; bottom: page.top }
        height: 80
        fontSize: Theme.heading
        weight: Font.ExtraBold
        color: Theme.gold
    }
    IconButton {
        anchors { horizontalCenter: plate.right; verticalCenter: plate.top }
        anchors { horizontalCenterOffset: -12; verticalCenterOffset: 12 }
        icon: "close"
        face: Theme.redFace
        onClicked: frame.closeClicked()
    }
}
