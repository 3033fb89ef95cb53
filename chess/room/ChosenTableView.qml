pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Chess

ChosenTable {
    id: chosen

    property bool hasVariants
    readonly property var shown: table

    signal entered(plays: bool)

    component Term: Column {
        property alias caption: caption.text
        property alias value: value.text

        width: 250

        Label {
            id: caption

            width: parent.width
            color: Theme.textSoft
            fontSize: Theme.small
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: value

            width: parent.width
            fontSizeMode: Text.HorizontalFit
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }

    anchors.fill: parent
    panel: panel
    password: password

    PopUp {
        id: panel

        title: chosen.host ? chosen.host + " mời bạn vào bàn" : "Bàn số " + chosen.number
        closable: true
        cardWidth: 1120
        cardHeight: chosen.isLocked ? 730 : 610

        Row {
            id: seats

            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 60

            ChessSeat {
                player: chosen.shown.players[0]
                taken: chosen.shown.players.length > 0
            }
            Column {
                anchors.verticalCenter: parent.verticalCenter
                width: 320

                Label {
                    width: parent.width
                    text: "Mức cược"
                    color: Theme.textSoft
                    horizontalAlignment: Text.AlignHCenter
                }
                Row {
                    anchors.horizontalCenter: parent.horizontalCenter
                    spacing: Theme.gap

                    Picture {
                        anchors.verticalCenter: parent.verticalCenter
                        width: 60
                        height: 60
                        source: "qrc:/Engine/art/coin.svg"
                    }
                    Label {
                        text: chosen.bet
                        color: Theme.gold
                        fontSize: 60
                        weight: Font.ExtraBold
                    }
                }
            }
            ChessSeat {
                player: chosen.shown.players[1]
                taken: chosen.shown.players.length > 1
            }
        }
        Well {
            id: terms

            anchors { left: parent.left; right: parent.right; top: seats.bottom; topMargin: Theme.gap }
            height: 112

            Row {
                anchors.centerIn: parent

                Term { caption: "Thời gian"; value: chosen.shown.game }
                Term { caption: "Mỗi nước"; value: chosen.shown.move }
                Term { caption: "Cộng mỗi nước"; value: chosen.shown.added }
                Term {
                    visible: chosen.hasVariants
                    caption: "Luật"
                    value: chosen.shown.variant
                }
            }
        }
        InputField {
            id: password

            anchors { horizontalCenter: parent.horizontalCenter; top: terms.bottom; topMargin: 4 }
            visible: chosen.isLocked
            width: 620
            placeholder: "Mật khẩu bàn chơi"
            password: true
            onSubmitted: chosen.entered(chosen.hasSeat)
        }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.padding

            Button {
                width: 300
                text: "Xem"
                face: Theme.quietFace
                onClicked: chosen.entered(false)
            }
            Button {
                width: 400
                enabled: chosen.hasSeat
                text: enabled ? "Vào chơi" : "Đã đủ người"
                stakes: true // the owner may begin at once
                onClicked: chosen.entered(true)
            }
        }
    }
}
