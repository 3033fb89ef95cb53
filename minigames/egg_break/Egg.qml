import QtQuick
import Engine
import Core
import MiniGames

EggElement {
    id: egg

    readonly property string art: "qrc:/MiniGames/egg_break/art/"

    width: 240
    height: 280
    sound: ""
    stakes: true
    shell: shell
    crown: crown
    cracks: cracks
    hammer: hammer
    prize: prize
    amount: amount
    rays: rays
    sparks: sparks

    Picture { y: 206; width: 240; height: 110; source: egg.art + "stand.svg" }
    Picture {
        id: rays

        place: Qt.point(0, 50)
        width: 400
        height: 400
        source: egg.art + "rays.svg"
    }
    Element {
        id: shell

        place: Qt.point(0, 0)
        width: 240
        height: 280

        Picture { anchors.fill: parent; source: egg.art + "egg_" + egg.look + "_bottom.svg" }
        Picture {
            id: crown

            place: Qt.point(0, 0)
            width: 240
            height: 280
            source: egg.art + "egg_" + egg.look + "_top.svg"
        }
        Picture {
            id: cracks

            anchors.fill: parent
            source: egg.art + (egg.split ? "cracks.svg" : "first_cracks.svg")
        }
    }
    Element {
        id: prize

        place: Qt.point(0, 0)
        width: 240
        height: 280

        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 20
            width: 144
            height: egg.jackpot ? 135 : 115
            opacity: egg.chosen ? 1 : 0.75
            source: egg.jackpot ? egg.art + "pot.svg" : "qrc:/Engine/art/coin_stack.svg"
        }
        Surface {
            anchors.horizontalCenter: parent.horizontalCenter
            y: -40
            visible: egg.jackpot
            width: 150
            height: 48
            radius: height / 2
            colors: [Theme.panel, Theme.night]

            Label {
                anchors.fill: parent
                text: "NỔ HŨ"
                color: egg.chosen ? Theme.gold : Theme.textSoft
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Surface {
            y: 172
            width: parent.width
            height: 64
            radius: height / 2
            line: egg.chosen ? Theme.gold : Theme.panelLine
            lineWidth: egg.chosen ? 4 : 2
            colors: [Theme.panel, Theme.night]
        }
        Label {
            id: amount

            x: 28
            y: 172
            width: parent.width - 56
            height: 64
            color: egg.chosen ? Theme.gold : Theme.textSoft
            fontSize: egg.chosen ? Theme.heading : Theme.body
            weight: Font.ExtraBold
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Confetti { id: sparks; x: 120; y: 110; width: 1; height: 1 }
    Picture {
        id: hammer

        // Held at the end of its handle.
        pivot: Qt.point(0.95, 0.5)
        place: Qt.point(152, 168)
        width: 200
        height: 200
        source: egg.art + "hammer.svg"
    }
}
