pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

// The board beside the games.
Item {
    id: board

    required property LobbyControl lobby
    readonly property TopSlide slide: lobby.topSlide
    readonly property bool isWide: width > 560 // on a long phone

    Surface {
        anchors.fill: parent
        radius: Theme.radius + 4
        line: Theme.goldDark
        lineWidth: 3
        colors: [Theme.panelDark]
    }
    Row {
        id: slides

        x: 8

        BoardTab {
            width: (board.width - 16) / 2
            text: "Nổ hũ"
            chosen: !board.slide.showsEvents
            onClicked: board.slide.openTopSlide()
        }
        BoardTab {
            width: (board.width - 16) / 2
            text: "Sự kiện"
            chosen: board.slide.showsEvents
            onClicked: board.slide.openEventSlide()
        }
    }
    EventSlideView {
        anchors { fill: jackpots; margins: 8 }
        visible: board.slide.showsEvents
        lobby: board.lobby
    }
    Item {
        id: jackpots

        anchors { fill: parent; topMargin: slides.height; margins: 8 }
        visible: !board.slide.showsEvents

        Column {
            id: bets

            Repeater {
                model: board.slide.bets

                ButtonElement {
                    id: bet

                    required property int index
                    required property int modelData
                    readonly property bool chosen: index === board.slide.tab

                    enabled: !chosen
                    width: jackpots.width / 4
                    height: jackpots.height / 4
                    onClicked: board.slide.changeTopSlide(index)

                    Surface {
                        anchors { fill: parent; margins: 6 }
                        visible: bet.chosen || bet.touch.pressed
                        radius: Theme.radius - 4
                        colors: bet.chosen ? Theme.goldFace.slice(0, 3) : [Theme.panel, Theme.panelDark]
                    }
                    Label {
                        anchors.fill: parent
                        text: bet.modelData < 1000 ? bet.modelData : bet.modelData / 1000 + "K"
                        color: bet.chosen ? Theme.textOnGold : Theme.textSoft
                        weight: Font.ExtraBold
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
        }
        // Nothing behind it is drawn again while the jackpots run.
        Rectangle {
            anchors { fill: rows; rightMargin: 8; bottomMargin: 8 }
            color: Theme.panelDark
        }
        ListView {
            id: rows

            anchors { fill: parent; leftMargin: bets.width + 8 }
            clip: true
            cacheBuffer: 0
            snapMode: ListView.SnapToItem
            model: board.slide.rows.length
            delegate: ButtonElement {
                id: row

                required property int index
                readonly property var pot: board.slide.rows[index] ?? {}

                width: ListView.view.width
                height: rows.height / Math.max(1, Math.floor(rows.height / Theme.touch)) // none is cut
                onClicked: board.lobby.navigation.enterGame(pot.icon)

                Rectangle {
                    anchors { fill: parent; margins: 4 }
                    visible: row.touch.pressed
                    radius: Theme.radius - 8
                    color: Theme.panel
                }
                Picture {
                    id: picture

                    anchors.verticalCenter: parent.verticalCenter
                    width: board.isWide ? 96 : 84
                    height: width
                    source: row.pot.icon ? "qrc:/Lobby/art/games/" + row.pot.icon + ".svg" : ""
                }
                Label {
                    anchors { left: picture.right; right: parent.right; leftMargin: 14 }
                    anchors { bottom: parent.verticalCenter; bottomMargin: 2 }
                    height: 44
                    text: row.pot.title ?? ""
                    fontSize: board.isWide ? Theme.body : 28
                    fontSizeMode: Text.HorizontalFit
                }
                PotAmount {
                    anchors { left: picture.right; right: parent.right; leftMargin: 14 }
                    anchors { top: parent.verticalCenter; topMargin: -4 }
                    height: 46
                    growsFrom: Qt.point(0, 1)
                    game: row.pot.game ?? ""
                    bet: board.slide.bet
                    takesTurns: true
                    fontSize: board.isWide ? Theme.body : Theme.small
                }
            }
        }
    }

    component BoardTab: ButtonElement {
        id: tab

        property bool chosen

        enabled: !chosen
        height: Theme.touch

        Label {
            anchors.fill: parent
            text: tab.text
            color: tab.chosen ? Theme.gold : Theme.textSoft
            fontSize: 36
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
        Rectangle {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            anchors.bottomMargin: 14
            visible: tab.chosen
            width: parent.width - 64
            height: 5
            radius: 2
            color: Theme.gold
        }
    }
}
