pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

// What the portal writes to the player, page by page.
MailPage {
    id: page

    delegate: Surface {
        id: notice

        required property var modelData

        width: ListView.view.width
        height: text.height + 96
        radius: Theme.radius
        colors: [Theme.panel, Theme.panelDark]

        Label {
            x: 28
            y: 16
            text: "Admin"
            color: Theme.gold
        }
        Label {
            anchors { right: parent.right; rightMargin: 28 }
            y: 16
            text: notice.modelData.time.replace("\n", "")
            color: Theme.textSoft
            fontSize: Theme.small
        }
        Label {
            id: text

            x: 28
            y: 68
            width: parent.width - 56
            markup: notice.modelData.markup
            color: notice.modelData.isRead ? Theme.textSoft : Theme.text
            fontSize: 30
            wrapMode: Text.Wrap
            onLinkClicked: link => page.inbox.openPage(link)
        }
    }
}
