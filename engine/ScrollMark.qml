import QtQuick
import Engine

// Where the visible part lies in what scrolls.
Rectangle {
    required property Flickable view
    property bool shown: view.moving

    anchors.right: parent.right
    y: view.visibleArea.yPosition * view.height
    width: 6
    height: view.visibleArea.heightRatio * view.height
    radius: 3
    color: Theme.gold
    opacity: shown ? 0.8 : 0

    Behavior on opacity { NumberAnimation { duration: 250 } }
}
