import QtQuick
import Engine
import Core
import Shell
import Lobby

// What these screens look like: the player and his tools above, chat and buttons below, the tables
// between them.
Item {
    id: frame

    required property TablesScreen screen
    readonly property alias title: title
    readonly property alias cover: cover
    property alias tools: tools.data // beside the settings
    property alias buttons: buttons.data
    property alias dialogs: dialogs.data
    default property alias content: body.data

    anchors.fill: parent

    WindowFill {
        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
        Rectangle {
            width: parent.width
            height: 132
            color: Theme.dim

            Rectangle {
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                height: 3
                color: Theme.goldDark
            }
        }
    }
    Corners {
        outermost: 24

        IconButton {
            id: back

            z: cover.visible ? 1 : 0
            x: 24
            y: 12
            icon: "back"
            onClicked: frame.screen.back()
        }
        PlayerHeader {
            id: player

            anchors { left: back.right; leftMargin: Theme.gap; top: parent.top; topMargin: 6 }
        }
        IconButton {
            id: recharge

            anchors { left: player.right; verticalCenter: back.verticalCenter }
            icon: "plus"
            face: Theme.greenFace
            onClicked: frame.screen.showRechargePanel()
        }
        Label {
            id: title

            // In the middle of the screen, a long one in two lines.
            readonly property real first: recharge.x + recharge.width + Theme.gap
            readonly property real room: Math.max(parent.width - 2 * first, 240)

            x: Math.max(first, (parent.width - width) / 2)
            width: Math.min(implicitWidth, room)
            anchors.verticalCenter: back.verticalCenter
            height: Theme.touch
            color: Theme.gold
            fontSize: Theme.title
            fontSizeMode: Text.Fit
            wrapMode: Text.WordWrap
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
        NewsRoom {
            x: Math.max(parent.width / 2 - 133, recharge.x + recharge.width + 10)
            y: 6
            width: 400
            height: 116
        }
        Row {
            id: tools

            anchors { right: settings.left; verticalCenter: back.verticalCenter }
        }
        IconButton {
            id: settings

            // The bubble of the mini-games has its place in the corner.
            anchors { right: parent.right; rightMargin: 146; verticalCenter: back.verticalCenter }
            icon: "settings"
            onClicked: frame.screen.openSetting()
        }

        Item {
            id: body

            anchors { fill: parent; leftMargin: 24; rightMargin: 24; topMargin: 148; bottomMargin: 142 }
        }

        ButtonElement {
            id: chat

            anchors { left: parent.left; right: buttons.left; bottom: parent.bottom; margins: 24 }
            anchors { rightMargin: Theme.gap; bottomMargin: 8 }
            height: 130
            onClicked: frame.screen.showChatBox()

            Well { anchors.fill: parent }
            Picture {
                x: 28
                anchors.verticalCenter: parent.verticalCenter
                width: 56
                height: 56
                source: "qrc:/Engine/art/icons/chat.svg"
            }
            Column {
                anchors { left: parent.left; leftMargin: 112; right: parent.right }
                anchors { rightMargin: Theme.padding; verticalCenter: parent.verticalCenter }

                Repeater {
                    model: frame.screen.chat.lines(Chat.General).preview

                    Label {
                        required property string modelData

                        width: parent.width
                        text: modelData
                        fontSize: Theme.small
                        elide: Text.ElideRight
                    }
                }
            }
        }
        GameTipView { anchors.fill: chat }
        Row {
            id: buttons

            anchors { right: parent.right; rightMargin: 24; verticalCenter: chat.verticalCenter }
            spacing: Theme.gap
        }

        Item { id: dialogs; anchors.fill: parent }
        Element {
            id: cover

            anchors.fill: parent
            visible: false

            Dimmer {}
            Spinner { anchors.centerIn: parent }
        }
    }
}
