import QtQuick
import Engine
import Core
import Shell
import Lobby

Inbox {
    id: inbox

    anchors.fill: parent
    search: search
    conversation: conversation

    ServiceFrame {
        panel: inbox
        title: inbox.view === Inbox.Search ? "Tin nhắn mới" : "Hòm thư"
        foot: 0
        nested: inbox.view !== Inbox.Lists
        tools: [
            ServiceTabs {
                panel: inbox
                visible: inbox.view === Inbox.Lists
            },
            Button {
                visible: inbox.view === Inbox.Lists
                text: "Nhắn tin"
                face: Theme.greenFace
                onClicked: inbox.writeNew()
            }
        ]

        Item {
            anchors { fill: parent; bottomMargin: pages.visible ? pages.height : 0 }
            visible: inbox.view === Inbox.Lists

            LetterPage { inbox: inbox; key: "MESSAGES" }
            NoticePage { inbox: inbox; key: "SYSTEM" }
            LetterPage { inbox: inbox; key: "FOLLOWED" }
            LetterPage { inbox: inbox; key: "PERSONAL" }
            ListState {
                visible: !inbox.sliding
                request: inbox.request
                isEmpty: !inbox.rows[inbox.tab]?.length
                text: "Chưa có tin nhắn nào"
            }
        }
        Row {
            id: pages

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            visible: inbox.view === Inbox.Lists && inbox.tab === "SYSTEM"
                     && (inbox.hasPrevious || inbox.hasNext)
            spacing: Theme.padding

            IconButton {
                icon: "arrow_left"
                everyTap: true
                enabled: inbox.hasPrevious
                onClicked: if (!inbox.request.underWay) inbox.previous()
            }
            IconButton {
                icon: "arrow_right"
                everyTap: true
                enabled: inbox.hasNext
                onClicked: if (!inbox.request.underWay) inbox.next()
            }
        }
        PlayerSearch {
            id: search

            anchors.fill: parent
            visible: inbox.view === Inbox.Search
        }
        Item {
            anchors.fill: parent
            visible: inbox.view === Inbox.Talk

            Avatar {
                id: face

                x: 8 // its ring lies around it
                visible: source
                width: 84
                height: 84
                source: inbox.face
            }
            Label {
                anchors { left: face.visible ? face.right : parent.left; right: parent.right }
                anchors.leftMargin: 28
                height: face.height
                text: inbox.partner
                color: Theme.gold
                fontSize: Theme.heading
                flatLines: 1
            }
            ConversationPane {
                id: conversation

                anchors { fill: parent; topMargin: face.height + 8 + Theme.gap; bottomMargin: Theme.gap }
            }
        }
    }
}
