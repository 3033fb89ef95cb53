pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell

PrivateMessages {
    id: messages

    readonly property alias draft: pane.field

    field: pane.field

    Label {
        anchors.fill: parent
        visible: messages.hasNobody
        text: "Bạn chưa có tin nhắn riêng nào"
        color: Theme.textSoft
        horizontalAlignment: Text.AlignHCenter
    }
    ScrollList {
        id: list

        anchors { left: parent.left; top: parent.top; bottom: parent.bottom }
        width: 400
        model: messages.partners
        spacing: Theme.gap / 2
        delegate: ButtonElement {
            id: row

            required property int index
            required property var modelData

            width: ListView.view.width
            height: 124
            enabled: index !== messages.selected
            onClicked: messages.selectPmPartner(index)

            Surface {
                anchors.fill: parent
                visible: row.index === messages.selected || row.touch.pressed
                radius: Theme.radius
                colors: Theme.quietFace.slice(0, 2)
            }
            Avatar {
                id: face

                anchors { left: parent.left; leftMargin: 18; verticalCenter: parent.verticalCenter }
                width: 84
                height: 84
                source: row.modelData.avatar
            }
            Rectangle {
                anchors { right: face.right; bottom: face.bottom; margins: -6 }
                width: 28
                height: 28
                radius: 14
                color: row.modelData.isOnline ? Theme.good : Theme.panelLine
                border { width: 4; color: Theme.panelDark }
            }
            Column {
                anchors { left: face.right; right: parent.right; leftMargin: 24; rightMargin: 12 }
                anchors.verticalCenter: parent.verticalCenter

                Label {
                    width: parent.width
                    text: row.modelData.name
                    elide: Text.ElideRight
                }
                Label {
                    text: row.modelData.isOnline ? "Online" : "Offline"
                    color: row.modelData.isOnline ? Theme.good : Theme.textSoft
                    fontSize: Theme.small
                }
            }
        }
    }
    ChatPane {
        id: pane

        anchors { fill: parent; leftMargin: list.width + Theme.gap }
        visible: messages.partners.length
        lines: messages.lines
        named: false
        onOlderWanted: messages.requestPmConversation()
        onSent: messages.send()
    }
}
