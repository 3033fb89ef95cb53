pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell
import Lobby

LobbyControl {
    id: lobby

    width: 1706
    height: 960
    loopText: headlines
    waysIn: waysIn
    player: player
    settings: settings
    unread: unread
    events: events
    blocks: ({
        [LobbyControl.Block.Top]: top,
        [LobbyControl.Block.Bottom]: bottom,
        [LobbyControl.Block.Ticker]: ticker,
        [LobbyControl.Block.Hall]: hall
    })
    onGamesShown: {
        board.setSource("TopSlideView.qml", { lobby: lobby })
        jackpots.setSource("JackpotCards.qml", { lobby: lobby })
        bottomContent.setSource("LobbyBottom.qml", { lobby: lobby })
    }

    WindowFill {
        id: all

        // Wide phones have round corners and a camera at their sides.
        readonly property real margin: width > 1900 ? 56 : 28

        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }

        Element {
            id: hall

            anchor: Qt.point(0.5, 0.5)
            place: Qt.point(0, 0)
            width: parent.width - 2 * all.margin
            height: parent.height - top.height - bottom.height - 16

            Loader {
                id: board

                width: 448 + Math.max(0, hall.width - 1650) / 2 // half of what a long phone has more
                height: parent.height
            }
            Item {
                id: games

                anchors { fill: parent; leftMargin: board.width + 24; topMargin: band.height + 18 }

                Grid {
                    id: zones

                    // A tablet has room for three rows of larger ones.
                    readonly property real room: games.height - jackpots.height
                    readonly property bool isHigh: room >= 3 * (196 + 40)
                    readonly property real iconWidth: isHigh ? 196 : 168

                    columns: isHigh ? 4 : 6
                    columnSpacing: (games.width - columns * iconWidth) / (columns - 1)
                    rowSpacing: room * columns / 12 - iconWidth - 40 // twelve icons fill it

                    Repeater {
                        model: lobby.navigation.zones

                        GameIcon {
                            required property int index
                            required property var modelData

                            width: zones.iconWidth
                            icon: modelData.icon
                            caption: modelData.name
                            order: index
                            onClicked: lobby.navigation.enterZone(icon)
                        }
                    }
                }
                Loader {
                    id: jackpots

                    anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                    height: 184
                }
            }
        }
        Element {
            id: ticker

            visible: false
            anchor: Qt.point(0.5, 1)
            pivot: Qt.point(0.5, 1)
            place: Qt.point(0, 0)
            width: parent.width
            height: top.height + 60

            Surface {
                id: band

                anchors { right: parent.right; rightMargin: all.margin; bottom: parent.bottom }
                width: games.width
                height: 52
                radius: height / 2
                colors: [Theme.panelDark]
            }
            // Nothing behind it is drawn again while the text runs.
            Rectangle { anchors.fill: headlines; color: Theme.panelDark }
            LoopText {
                id: headlines

                anchors { fill: band; leftMargin: 24; rightMargin: 24 }

                Label { height: parent.height; fontSize: 28; flatLines: 1; text: "Chào mừng bạn đến với Vantaro" }
                Label { height: parent.height; fontSize: 28; flatLines: 1; text: "Chúc bạn chơi game vui vẻ!" }
            }
            FadingEnds { anchors.fill: headlines }
        }
        Element {
            id: top

            visible: false
            anchor: Qt.point(0.5, 1)
            pivot: Qt.point(0.5, 1)
            place: Qt.point(0, 0)
            width: parent.width
            height: 130

            Rectangle {
                anchors.fill: parent
                gradient: Gradient {
                    GradientStop { position: 0; color: Theme.veil }
                    GradientStop { position: 1; color: Theme.clear }
                }
            }
            Element {
                id: player

                anchors { fill: parent; leftMargin: all.margin }
                visible: false

                PlayerHeader {
                    id: header

                    anchors.verticalCenter: parent.verticalCenter
                    onClicked: lobby.services.openPlayerInfo()
                }
                Button {
                    anchors { left: header.right; leftMargin: Theme.gap; verticalCenter: parent.verticalCenter }
                    face: Theme.greenFace
                    text: "Nạp Gold"
                    onClicked: lobby.services.openRecharge()
                }
            }
            Element {
                id: waysIn

                anchors { fill: parent; leftMargin: all.margin }

                Picture { id: logo; width: 124; height: 124; source: "qrc:/Engine/art/logo.svg" }
                Row {
                    id: ways

                    readonly property bool hasAccount: lobby.logIn.knowsPlayer

                    anchors { left: logo.right; leftMargin: Theme.padding; verticalCenter: parent.verticalCenter }
                    spacing: Theme.gap

                    Button {
                        readonly property int bet: lobby.topSlide.bet

                        width: 320
                        face: Theme.greenFace
                        text: ways.hasAccount ? "Đăng nhập" : "Chơi ngay"
                        fontSize: Theme.heading
                        onClicked: ways.hasAccount ? lobby.logIn.showLogPanel("log") : lobby.logIn.playNow()
                        onBetChanged: invitation.play()

                        Gleam { id: invitation; anchors.margins: 14 }
                    }
                    Button {
                        face: ways.hasAccount ? Theme.quietFace : Theme.goldFace
                        text: ways.hasAccount ? "Khách" : "Đăng nhập"
                        onClicked: ways.hasAccount ? lobby.logIn.playNow() : lobby.logIn.showLogPanel("log")
                    }
                    Button {
                        face: Theme.quietFace
                        text: "Đăng ký"
                        onClicked: lobby.logIn.showLogPanel("reg")
                    }
                }
            }
            Row {
                anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                // The bubble of the mini-games has its place in the corner.
                anchors.rightMargin: all.margin + (settings.visible ? 118 : 0)

                IconButton { icon: "trophy"; onClicked: lobby.services.openChart() }
                IconButton {
                    icon: "event"
                    onClicked: lobby.services.openNoti()

                    Badge { id: events; anchors.right: parent.right; visible: false }
                }
                IconButton {
                    icon: "mail"
                    onClicked: lobby.services.openInbox()

                    Badge { id: unread; anchors.right: parent.right; visible: false; text: "1+" }
                }
                IconButton { icon: "chat"; onClicked: lobby.services.openChat() }
                IconButton {
                    id: settings

                    icon: "settings"
                    onClicked: lobby.services.showSettingPanel()
                }
            }
        }
        Element {
            id: bottom

            visible: false
            anchor: Qt.point(0.5, 0)
            pivot: Qt.point(0.5, 0)
            place: Qt.point(0, 0)
            width: parent.width
            height: 120

            // Nothing behind it is drawn again while the jackpots run.
            Rectangle { anchors.fill: parent; color: Theme.panelDark }
            Loader {
                id: bottomContent

                anchors { fill: parent; leftMargin: all.margin; rightMargin: all.margin }
            }
        }
        NewsRoom {
            x: parent.width - all.margin - games.width
            y: 120 // over the headlines, which glide in and away
            width: games.width
            height: 78
        }
        // What floats over it has the colours of the lobby, which can still be used.
        Rectangle {
            anchors.fill: parent
            visible: lobby.navigation.opening || (lobby.windows?.isAnyOpen ?? false)
            color: Theme.dim
        }
        Repeater { // none until one opens
            model: lobby.navigation.opening ? 1 : 0

            OpeningGame {
                anchors.centerIn: parent
                icon: lobby.navigation.opening

                DimmerElement {} // the launcher makes way
            }
        }
    }
}
