import QtQuick
import Engine
import Lobby

TableCreation {
    id: creation

    anchors.fill: parent
    visible: false
    body: body
    bet: bet
    maxBet: maxBet
    fourPlayers: fourPlayers

    Dimmer {}
    Panel {
        id: body

        width: 1200
        height: 760
        title: "Tạo bàn chơi"
        closable: true
        onCloseClicked: creation.showCreateTablePanels(false)

        TableListChoice {
            id: bet

            width: parent.width
            caption: "Mức cược"
            lastOnTheRight: 6
        }
        TableListChoice {
            id: maxBet

            anchors.top: bet.bottom
            width: parent.width
            caption: "Tối đa (× mức cược)"
            lastOnTheRight: 2
        }
        Item {
            anchors { top: bet.bottom; topMargin: 64 }
            width: parent.width
            height: Theme.touch

            Label {
                height: parent.height
                visible: fourPlayers.visible
                text: "Số người chơi"
            }
            Toggle {
                id: fourPlayers

                x: bet.controlsAt
                checked: true
                text: checked ? "4 người" : "2 người"
            }
        }
        Button {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            width: 360
            text: "Tạo bàn"
            onClicked: creation.createTable()
        }
    }
}
