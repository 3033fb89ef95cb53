pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell

PrivateMessages {
    id: messages

    readonly property alias draft: pane.field

    conversation: pane

    ScrollList {
        id: list

        anchors { left: parent.left; top: parent.top; bottom: parent.bottom }
        width: 400
        model: messages.partners
        spacing: Theme.gap / 2
        delegate: PlayerRow {
            required property int index
            required property var modelData

            width: ListView.view.width
            name: modelData.name
            avatar: modelData.avatar
            isOnline: modelData.isOnline
            selected: index === messages.selected
            enabled: !selected
            onClicked: messages.selectPmPartner(index)
        }
    }
    ConversationPane {
        id: pane

        anchors { fill: parent; leftMargin: list.width + Theme.gap }
        visible: messages.partners.length
    }
    ListState {
        request: messages.request
        isEmpty: !messages.partners.length
        text: "Bạn chưa có tin nhắn riêng nào"
    }
}
