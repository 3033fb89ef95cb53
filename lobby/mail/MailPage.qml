import QtQuick
import Engine
import Lobby

// A tab of the inbox: its letters, the newest first.
TabPage {
    id: page

    required property Inbox inbox
    property alias delegate: list.delegate

    width: parent.width
    height: parent.height

    ScrollList {
        id: list

        anchors.fill: parent
        model: page.inbox.rows[page.key] ?? []
        spacing: Theme.gap
    }
}
