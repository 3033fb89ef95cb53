pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby
import Windows

// Rows of texts below their titles.
WindowPage {
    id: page

    property var rows // a list or a model; none until they are known
    property bool awaited
    property var titles
    property var shares
    property alias none: table.none

    signal endReached

    Spinner { anchors.centerIn: parent; visible: page.awaited && !page.rows }
    TextRow { id: heads; width: parent.width; height: 64; texts: page.titles; shares: page.shares }
    TextTable {
        id: table

        anchors { fill: parent; topMargin: heads.height + 8 }
        rows: page.rows
        onEndReached: page.endReached()
        delegate: TextRow {
            required property var modelData

            height: 72
            texts: modelData
            shares: page.shares
        }
    }
}
