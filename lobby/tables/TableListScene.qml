pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

TableList {
    id: tables

    width: 1706
    height: 960
    title: frame.title
    cover: frame.cover
    creation: creation
    levels: zones

    TablesFrame {
        id: frame

        screen: tables
        dialogs: TableListCreation { id: creation }
        buttons: [
            Button {
                enabled: tables.places.hasOpenBet
                text: "Tạo bàn"
                face: Theme.greenFace
                onClicked: creation.showCreateTablePanels(true)
            },
            Button {
                readonly property var bet: tables.places.suggestion

                visible: !tables.places.wayToGold
                enabled: bet.isOpen ?? false
                text: "Chơi ngay " + (bet.amount ?? "")
                stakes: true
                onClicked: tables.entry.enterTable(bet.button)
            },
            Well {
                visible: wayToGold.text
                width: wayToGold.implicitWidth + 2 * Theme.gap
                height: Theme.touch

                Label {
                    id: wayToGold

                    anchors { fill: parent; leftMargin: Theme.gap }
                    text: tables.places.wayToGold
                }
            }
        ]

        GridView {
            id: zones

            anchors.verticalCenter: parent.verticalCenter
            width: parent.width
            height: 670 // all that the lowest window leaves; higher ones would tear the rows apart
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
        Spinner { anchors.centerIn: zones; visible: !tables.places.hasFailed && !zones.count && !frame.cover.visible }
        TryAgain {
            visible: tables.places.hasFailed && !zones.count
            onClicked: tables.places.beginAnew()
        }
    }
}
