pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby
import Chess

ChessRoom {
    id: room

    readonly property bool isHere: stage === ChessRoom.Stage.Here

    width: 1706
    height: 960
    title: frame.title
    cover: frame.cover
    creation: creation
    chosen: chosen
    invitation: invitation
    firstShown: 2 * Math.max(0, Math.floor((tables.contentY - tables.originY) / tables.cellHeight))

    TablesFrame {
        id: frame

        screen: room
        tools: IconButton {
            visible: room.showsPastMatches
            enabled: room.isHere // or there is no room to come back to
            icon: "history"
            onClicked: room.openPastMatches()
        }
        buttons: [
            Button {
                enabled: room.isHere
                text: "Tạo bàn"
                face: Theme.greenFace
                onClicked: creation.open()
            },
            Button {
                enabled: room.isHere
                text: "Chơi ngay"
                stakes: true
                width: 320
                onClicked: room.playAtOnce()
            }
        ]
        dialogs: [
            ChessTableCreationView { id: creation; hasVariants: room.hasVariants },
            ChosenTableView {
                id: chosen
                hasVariants: room.hasVariants
                onEntered: plays => room.enter(chosen, plays)
            },
            ChosenTableView {
                id: invitation
                hasVariants: room.hasVariants
                onEntered: plays => room.enter(invitation, plays)
            }
        ]

        Column {
            id: rooms

            width: 310
            spacing: Theme.gap

            Repeater {
                model: room.rooms

                ChessRoomButton {
                    width: rooms.width
                    height: 210
                    current: index === room.room
                    onClicked: room.chooseRoom(index)
                }
            }
        }
        TabRow {
            id: channels

            anchors { left: rooms.right; leftMargin: Theme.padding }
            visible: room.rooms.length
            tabs: [{ key: 0, label: "Kênh 1" }, { key: 1, label: "Kênh 2" }]
            current: room.channel
            onChosen: key => room.chooseChannel(key)
        }
        GridView {
            id: tables

            readonly property int rowsShown: Math.max(2, Math.floor(height / 280))

            anchors { left: rooms.right; leftMargin: Theme.gap; right: parent.right }
            anchors { top: channels.bottom; bottom: parent.bottom }
            cellWidth: width / 2
            cellHeight: height / rowsShown
            clip: true
            interactive: count > 2 * rowsShown
            model: room.tables
            delegate: ChessTableCard {
                width: tables.cellWidth
                height: tables.cellHeight
                awaited: table.id === room.awaited
                onClicked: room.openTable(table.id)
            }
        }
        Spinner {
            anchors.centerIn: tables
            visible: room.stage === ChessRoom.Stage.OnTheWay && !frame.cover.visible // which has its own
        }
        Label {
            anchors.centerIn: tables
            visible: room.isHere && !tables.count
            text: "Chưa có bàn nào, bạn tạo bàn nhé!"
            color: Theme.textSoft
        }
        Button {
            anchors.centerIn: tables
            visible: room.stage === ChessRoom.Stage.Refused
            text: "Thử lại"
            onClicked: room.tryAgain()
        }
    }
}
