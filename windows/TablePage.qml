pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby
import Windows

// Rows of texts below their titles.
WindowPage {
    id: page

    property var rows // a list or a model; none until they are known
    property var titles
    property var shares
    property var sums: []
    property alias none: table.none
    readonly property int capacity: table.height / (table.rowHeight + Theme.gap / 2) // of rows

    signal endReached

    TextRow {
        id: heads

        width: parent.width
        height: 64
        texts: page.titles
        shares: page.shares
        sums: page.sums
    }
    TextTable {
        id: table

        readonly property int rowHeight: 72

        anchors { fill: parent; topMargin: heads.height + 8 }
        rows: page.rows
        onEndReached: page.endReached()
        delegate: TextRow {
            required property var modelData

            height: table.rowHeight
            texts: modelData
            shares: page.shares
            sums: page.sums
        }
    }
}
