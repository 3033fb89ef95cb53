pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

// Letters of players. Each leads to the conversation with its writer.
MailPage {
    id: page

    delegate: ButtonElement {
        id: letter

        required property int index
        required property var modelData

        width: ListView.view.width
        height: 140
        onClicked: page.inbox.openLetter(page.key, index)

        Surface {
            anchors.fill: parent
            radius: Theme.radius
            colors: letter.touch.pressed ? Theme.quietFace.slice(0, 2) : [Theme.panel, Theme.panelDark]
        }
        Avatar {
            id: face

            anchors { left: parent.left; leftMargin: 28; verticalCenter: parent.verticalCenter }
            visible: source
            width: 92
            height: 92
            source: letter.modelData.face
        }
        Column {
            anchors { left: face.visible ? face.right : parent.left; right: time.left }
            anchors { leftMargin: 28; rightMargin: Theme.padding; verticalCenter: parent.verticalCenter }

            Label {
                width: parent.width
                text: letter.modelData.name
                color: Theme.gold
                flatLines: 1
            }
            Label {
                width: parent.width
                text: letter.modelData.text
                fontSize: Theme.small
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
            }
        }
        Label {
            id: time

            anchors { right: parent.right; rightMargin: 28; verticalCenter: parent.verticalCenter }
            text: letter.modelData.time
            color: Theme.textSoft
            fontSize: Theme.small
            horizontalAlignment: Text.AlignRight
        }
    }
}
