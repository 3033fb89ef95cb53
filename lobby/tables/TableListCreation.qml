pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

TableCreation {
    id: creation

    anchors.fill: parent
    visible: false
    dimmer: dimmer
    body: body
    bet: bet
    maxBet: maxBet
    seatsChoice: seatsChoice

    Dimmer { id: dimmer }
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
            isOpen: creation.isBetOpen
        }
        TableListChoice {
            id: maxBet

            anchors.top: bet.bottom
            width: parent.width
            caption: creation.capsRaises ? "Tố tối đa (× mức)" : "Cược tối đa (× mức)"
            sign: "× "
            lastOnTheRight: 2
        }
        Element {
            id: seatsChoice

            anchors { top: bet.bottom; topMargin: 64 }
            width: parent.width
            height: Theme.touch

            Label { height: parent.height; text: "Số người chơi" }
            Row {
                x: bet.controlsAt
                spacing: Theme.gap

                Repeater {
                    model: [2, 4]

                    Button {
                        required property int modelData

                        text: modelData + " người"
                        face: modelData === creation.seats ? Theme.goldFace : Theme.quietFace
                        onClicked: creation.seats = modelData
                    }
                }
            }
        }
        Button {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            width: 360
            text: "Tạo bàn"
            stakes: true
            onClicked: creation.createTable()
        }
    }
}
