import QtQuick
import Engine

// Holds what belongs to the corners of the window, as far from them as in a window of 16:9. Long phones have
// round corners and a camera there: all moves inward until its outermost piece is clear of them.
WindowFill {
    id: corners

    property real outermost: 12 // from the side, of all that lies here
    default property alias content: room.data

    Item {
        id: room

        readonly property real inset: corners.width > 1900 ? Math.max(0, 56 - corners.outermost) : 0

        anchors { fill: parent; leftMargin: inset; rightMargin: inset }
    }
}
