pragma ComponentBehavior: Bound

import QtQuick
import Engine

// Where the edge of what scrolls cuts through a row, or through a line of text, that fades into its
// ground. What is wholly in sight stays clear.
Item {
    id: edges

    required property Flickable view
    property Item rows: view.contentItem // their parent

    // What is no text is cut as one.
    function linesOf(row: var): int { return row.lineCount || 1 }
    // How much of what is cut there lies above this height of the content, and below it.
    function partsAt(height: real): point {
        const isFilled = view.visible && view.contentHeight > 0 // tells when to look again
        const row = isFilled ? rows.childAt(1, height) : null
        if (!row)
            return Qt.point(0, 0)
        const line = row.height / linesOf(row)
        const above = (height - row.y) % line
        return Qt.point(above, line - above)
    }
    // The colours of the ground, from its top down, are told by the item that has it and holds the view.
    function groundAt(y: real): color {
        let holder = view
        for (; holder && !holder.ground; holder = holder.parent)
            y += holder.y // mapToItem() fails while a card pops up, and isn't asked again
        return holder ? Qt.tint(holder.ground[0], Qt.alpha(holder.ground[1], y / holder.height)) : Theme.clear
    }

    component Edge: Rectangle {
        id: edge

        required property real shown // of what is cut here
        required property real hidden
        property color ground: visible ? edges.groundAt(y + height / 2) : Theme.clear

        width: parent.width
        height: Math.min(56, shown, 3 * hidden) // it grows as what scrolls moves out of sight
        visible: height > 1
        gradient: Gradient {
            GradientStop { position: 0; color: Qt.alpha(edge.ground, 0) }
            GradientStop { position: 1; color: edge.ground }
        }
    }

    anchors.fill: view

    Edge {
        readonly property point parts: edges.partsAt(edges.view.contentY)

        shown: parts.y
        hidden: parts.x
        rotation: 180
    }
    Edge {
        readonly property point parts: edges.partsAt(edges.view.contentY + edges.view.height)

        anchors.bottom: parent.bottom
        shown: parts.x
        hidden: parts.y
    }
}
