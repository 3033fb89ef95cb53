pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell
import Lobby

TableList {
    id: tables

    width: 1706
    height: 960
    title: title
    creation: creation
    cover: cover

    WindowFill {
        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
    }
    Rectangle { // as far as the window may reach beyond the field
        anchors { fill: parent; margins: -parent.width; bottomMargin: parent.height - 132 }
        color: Theme.dim

        Rectangle {
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
            height: 3
            color: Theme.goldDark
        }
    }

    IconButton {
        id: back

        z: cover.visible ? 1 : 0
        x: 24
        y: 12
        icon: "back"
        onClicked: tables.back()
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
        onClicked: tables.showRechargePanel()
    }
    Label {
        id: title

        anchors { left: recharge.right; right: settings.left; verticalCenter: back.verticalCenter }
        height: Theme.touch
        color: Theme.gold
        fontSize: Theme.title
        fontSizeMode: Text.HorizontalFit
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
    IconButton {
        id: settings

        anchors { right: parent.right; rightMargin: 24; verticalCenter: back.verticalCenter }
        icon: "settings"
        onClicked: tables.openSetting()
    }

    GridView {
        id: zones

        anchors { fill: parent; leftMargin: 24; rightMargin: 24; topMargin: 148; bottomMargin: 134 }
        cellWidth: width / 2
        cellHeight: height / 2
        clip: true
        interactive: count > 4
        model: tables.places.zones
        delegate: TableListZone {
            width: zones.cellWidth
            height: zones.cellHeight
            onChosen: button => tables.entry.enterTable(button)
        }
    }

    Button {
        anchors.centerIn: zones
        visible: tables.places.isRefused && !zones.count
        text: "Thử lại"
        onClicked: tables.places.goOn()
    }

    ButtonElement {
        id: chat

        anchors { left: parent.left; right: create.left; bottom: parent.bottom; margins: 24 }
        anchors { rightMargin: Theme.gap; bottomMargin: 14 }
        height: 118
        onClicked: tables.showChatBox()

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
                model: tables.chat.lines(Chat.General).preview.split("\n")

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
    Button {
        id: create

        anchors { right: quick.left; rightMargin: Theme.gap; verticalCenter: chat.verticalCenter }
        enabled: zones.count
        text: "Tạo bàn"
        face: Theme.greenFace
        onClicked: creation.showCreateTablePanels(true)
    }
    Button {
        id: quick

        readonly property var bet: tables.places.suggestion

        anchors { right: parent.right; rightMargin: 24; verticalCenter: chat.verticalCenter }
        enabled: bet.isOpen ?? false
        text: "Chơi ngay " + (bet.amount ?? "")
        onClicked: tables.entry.enterTable(bet.button)
    }

    TableListCreation { id: creation }

    Element {
        id: cover

        anchors.fill: parent
        visible: false

        Dimmer {}
        Spinner { anchors.centerIn: parent }
    }
}
