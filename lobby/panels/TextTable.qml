import QtQuick
import Engine

// Rows that the server sent, or the word that there are none.
Item {
    property var rows // undefined until they are known
    property Component delegate
    property alias none: none.text

    ScrollList {
        anchors.fill: parent
        spacing: Theme.gap / 2
        model: parent.rows
        delegate: parent.delegate
    }
    Label {
        id: none

        anchors.fill: parent
        visible: parent.rows?.length === 0
        color: Theme.textSoft
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
    }
}
