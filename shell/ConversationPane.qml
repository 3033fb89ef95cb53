import QtQuick
import Core
import Shell

ConversationPaneElement {
    id: conversation

    field: pane.field

    ChatPane {
        id: pane

        anchors.fill: parent
        lines: conversation.lines
        named: false
        onOlderWanted: conversation.loadOlder()
        onSent: conversation.send()
    }
}
