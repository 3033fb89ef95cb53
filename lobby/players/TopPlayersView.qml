pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

TopPlayers {
    id: board

    width: 1706
    height: 960
    list: list
    onChosen: games.bringIntoView(board.row)

    ServiceFrame {
        panel: board
        title: "Bảng xếp hạng"
        tools: TabRow {
            tabs: [{ key: 0, label: "Thắng lớn" }, { key: 1, label: "Tổng thắng" },
                   { key: 2, label: "Đại gia" }]
            current: board.kind
            onChosen: key => board.showKind(key)
        }

        SlidingPart {
            anchor: Qt.point(0, 0.5)
            pivot: Qt.point(0, 0.5)
            home: Qt.point(12, 19)
            away: Qt.point(-500, 19)
            width: 400
            height: parent.height - 38

            ScrollList {
                id: games

                anchors.fill: parent
                model: board.games
                spacing: 8
                delegate: ButtonElement {
                    id: game

                    required property var modelData
                    readonly property bool isShown: modelData.code === board.game

                    width: ListView.view.width
                    height: Theme.touch
                    onClicked: board.showGame(modelData.code)

                    Face {
                        anchors { fill: parent; topMargin: 6; bottomMargin: 6 }
                        colors: game.isShown ? Theme.goldFace : Theme.quietFace
                        pressed: game.touch.pressed
                    }
                    Label {
                        anchors { fill: parent; leftMargin: Theme.padding; rightMargin: Theme.gap }
                        text: game.modelData.title
                        color: game.isShown ? Theme.textOnGold : Theme.text
                        fontSize: 30
                        weight: game.isShown ? Font.ExtraBold : Font.Bold
                    }
                }
            }
        }
        Element {
            id: list

            readonly property var ground: [Theme.panel, Theme.panelDark]

            width: 1149
            height: parent.height - 38

            Surface {
                anchors.fill: parent
                radius: Theme.radius
                line: Theme.panelLine
                lineWidth: 2
                colors: list.ground
            }
            ScrollList {
                anchors { fill: parent; margins: Theme.gap }
                model: board.players
                spacing: 8
                delegate: TopPlayerRow {
                    id: row

                    width: ListView.view.width
                    Component.onCompleted: board.welcome(row)
                }
            }
        }
        ListState {
            anchors.leftMargin: 428 // beside the games
            request: board.request
            isEmpty: !board.players.length
            text: "Chưa có ai trong bảng này"
        }
    }
}
