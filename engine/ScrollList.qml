import QtQuick
import Engine

ScrollListElement {
    id: list

    property alias model: rows.model
    property alias delegate: rows.delegate
    property alias spacing: rows.spacing
    property bool wholeRows // are all that is ever in sight
    readonly property alias count: rows.count
    readonly property alias contentHeight: rows.contentHeight
    readonly property alias moving: rows.moving
    readonly property alias atYBeginning: rows.atYBeginning
    readonly property alias atYEnd: rows.atYEnd

    function bringIntoView(index: int) { rows.positionViewAtIndex(index, ListView.Contain) }

    view: rows

    ListView {
        id: rows

        anchors.fill: parent
        clip: true
        onDragEnded: list.dragEnded()
        onAtYEndChanged: if (atYEnd && moving) list.endReached()
    }
    CutEdges { view: rows; visible: !list.wholeRows }
    ScrollMark { view: rows }

    // Rows that are added above the visible ones leave these where they are.
    Connections {
        id: keeper

        property int top: -1
        property real hidden

        target: rows.model instanceof QtObject ? rows.model : null
        ignoreUnknownSignals: true

        function onRowsAboutToBeInserted(parent, first) {
            if (top < 0) {
                top = rows.indexAt(0, Math.max(rows.contentY, rows.originY) + rows.spacing)
                hidden = top < 0 ? 0 : rows.contentY - rows.itemAtIndex(top).y
            }
        }
        function onRowsInserted(parent, first, last) {
            if (first <= top) {
                top += last - first + 1
                list.polish()
            } else
                top = -1
        }
    }
    onPolished: {
        if (keeper.top < 0)
            return
        rows.forceLayout()
        rows.positionViewAtIndex(keeper.top, ListView.Beginning)
        rows.contentY += keeper.hidden
        keeper.top = -1
    }
}
