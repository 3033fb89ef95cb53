import QtQuick
import Engine

// Darkens the whole window behind a dialog and takes every touch.
DimmerElement {
    touch.draggable: true

    Rectangle {
        anchors.fill: parent
        color: Theme.dim
    }
}
