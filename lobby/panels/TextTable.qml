import QtQuick
import Engine

// Rows that the server sent, or the word that there are none.
Item {
    id: table

    property var rows // a list or a model; none until they are known
    property Component delegate
    property alias none: none.text

    signal endReached

    ScrollList {
        id: list

        anchors.fill: parent
        spacing: Theme.gap / 2
        model: parent.rows
        delegate: parent.delegate
        onEndReached: table.endReached()
    }
    Label {
        id: none

        anchors.fill: parent
        visible: !!parent.rows && list.count === 0
        color: Theme.textSoft
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
    }
}
