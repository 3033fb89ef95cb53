pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

MiniGameController {
    id: launcher

    bubble: bubble
    gamesPanel: panel

    WindowFill {
        Dimmer {
            counts: false
            visible: launcher.panelOpen
            opacity: panel.enabled ? 1 : 0

            ButtonElement { anchors.fill: parent; sound: ""; onClicked: launcher.close() }
        }
        Panel {
            id: panel

            visible: false
            width: games.width + 2 * Theme.padding
            height: games.height + 2 * Theme.padding

            Grid {
                id: games

                rows: 3 // there is no room for more
                spacing: Theme.gap

                Repeater {
                    model: launcher.games

                    Game {
                        required property var modelData

                        picture: modelData.picture
                        text: modelData.name
                    }
                }
            }
        }
        ButtonElement {
            id: bubble

            objectName: "miniGames"
            anchor: Qt.point(1, 0.5)
            width: 112
            height: 112

            // Where a label of this width belongs, or as near as the edges of the window let it.
            function inWindow(x, width) {
                return Math.max(4 - bubble.x, Math.min(x, parent.width - 4 - width - bubble.x))
            }

            touch.onDragBegan: launcher.close()
            touch.onDragEnded: launcher.dock()
            UIDrag.carries: bubble
            onClicked: launcher.panelOpen && panel.enabled ? launcher.close() : launcher.unfold()

            Picture {
                anchors.fill: parent
                source: "qrc:/Lobby/art/mini_games.svg"
                opacity: bubble.touch.pressed ? 0.75 : 1
            }
            Picture {
                anchors.fill: parent
                visible: TaiXiuRoom.bubbleText && TaiXiuRoom.phase === TaiXiuRoom.Bet
                source: "qrc:/Core/art/turning_ring.svg"
                rotation: TaiXiuRoom.ringTurn
            }
            TaiXiuCountdown {
                x: bubble.inWindow(parent.width - width + 8, width)
                y: -4
                pulses: true
            }
            Badge {
                x: bubble.inWindow((parent.width - width) / 2, width)
                y: parent.height - height
                height: 38
                visible: text
                text: launcher.spins
            }
        }
    }

    // The seconds of the round, and then the side that won.
    component TaiXiuCountdown: Badge {
        id: countdown

        property bool pulses: false

        visible: text
        text: TaiXiuRoom.bubbleText
        face: [Theme.quietFace, Theme.goldFace, Theme.redFace][TaiXiuRoom.urgency]

        SequentialAnimation {
            running: countdown.pulses && countdown.visible && TaiXiuRoom.winner >= 0
            loops: 700
            onStopped: countdown.scale = 1

            NumberAnimation { target: countdown; property: "scale"; from: 1; to: 1.2; duration: 125 }
            NumberAnimation { target: countdown; property: "scale"; from: 1.2; to: 1; duration: 125 }
        }
    }
    component Game: ButtonElement {
        id: game

        property string picture

        width: 196
        height: 212
        scale: touch.pressed ? 0.92 : 1
        onClicked: launcher.openGame(picture)

        Behavior on scale { NumberAnimation { duration: 70 } }

        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 164
            height: 164
            source: "qrc:/Lobby/art/games/" + game.picture + ".svg"
        }
        TaiXiuCountdown {
            anchors { right: parent.right; top: parent.top }
            text: game.picture === "tai_xiu" ? TaiXiuRoom.bubbleText : ""
        }
        Badge {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 164 - height
            height: 38
            visible: text
            text: game.picture === "lucky_wheel" ? launcher.spins : ""
        }
        Label {
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
            height: 48
            text: game.text
            horizontalAlignment: Text.AlignHCenter
            fontSizeMode: Text.HorizontalFit
        }
    }
}
