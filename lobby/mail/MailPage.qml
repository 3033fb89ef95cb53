import QtQuick
import Engine
import Lobby

// A tab of the inbox: its letters, the newest first.
TabPage {
    id: page

    required property Inbox inbox
    property alias delegate: list.delegate
    readonly property var rows: inbox.rows[key]

    width: parent.width
    height: parent.height

    ScrollList {
        id: list

        anchors.fill: parent
        model: page.rows ?? []
        spacing: Theme.gap
    }
    Spinner { anchors.centerIn: parent; visible: page.inbox.request.underWay }
    Label {
        anchors.fill: parent
        visible: page.rows?.length === 0
        text: "Chưa có thư nào"
        color: Theme.textSoft
        horizontalAlignment: Text.AlignHCenter
    }
}
