import QtQuick
import Engine
import Lobby

TableCreation {
    id: creation

    anchors.fill: parent
    visible: false
    slider: ({ [TableCreation.Sld.Bet]: bet.slider, [TableCreation.Sld.MaxBet]: maxBet.slider })
    tog: ({ [TableCreation.Tog.FourPlayers]: fourPlayers })
    sliderRtf: ({
        [TableCreation.Rtf.BetBubble]: bet.bubble,
        [TableCreation.Rtf.Body]: body,
        [TableCreation.Rtf.MaxBetBubble]: maxBet.bubble
    })
    sliderTxt: ({
        [TableCreation.Txt.Bet]: bet.amount,
        [TableCreation.Txt.MaxBet]: maxBet.amount
    })
    maxBetGroup: maxBet
    fourPlayersGroup: players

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
            onStepped: by => creation.changeSliderValue(TableCreation.Sld.Bet, by)
        }
        TableListChoice {
            id: maxBet

            anchors.top: bet.bottom
            width: parent.width
            caption: "Cược tối đa"
            onStepped: by => creation.changeSliderValue(TableCreation.Sld.MaxBet, by)
        }
        Element {
            id: players

            anchors { top: bet.bottom; topMargin: 64 }
            width: parent.width
            height: Theme.touch

            Label {
                height: parent.height
                text: "Số người chơi"
            }
            Toggle {
                id: fourPlayers

                anchors.horizontalCenter: parent.horizontalCenter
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
