import QtQuick
import Engine

// Rows that the server sent, or the word that there are none.
Item {
    property var rows // undefined until they are known
    property alias delegate: list.delegate
    property alias none: none.text

    ScrollList {
        id: list

        anchors.fill: parent
        spacing: Theme.gap / 2
        model: parent.rows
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
