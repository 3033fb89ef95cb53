import QtQuick
import Engine

ScrollListElement {
    id: list

    property alias model: rows.model
    property alias delegate: rows.delegate
    property alias spacing: rows.spacing

    view: rows

    ListView {
        id: rows

        anchors.fill: parent
        clip: true
        onDragEnded: list.dragEnded()
        onAtYEndChanged: if (atYEnd && moving) list.endReached()

        Rectangle {
            parent: rows
            anchors.right: parent.right
            y: rows.visibleArea.yPosition * rows.height
            width: 6
            height: rows.visibleArea.heightRatio * rows.height
            radius: 3
            color: Theme.gold
            opacity: rows.moving ? 0.8 : 0

            Behavior on opacity { NumberAnimation { duration: 250 } }
        }
    }
}
