import QtQuick
import Engine
import Core
import Lobby

// A game with a big jackpot, which runs on its card. Now and then a light glides over it.
ButtonElement {
    id: card

    required property TopSlide slide
    required property Bundles bundles
    required property string icon
    required property int index
    readonly property var pot: slide.gameOf(icon)
    readonly property int bet: slide.bet

    scale: touch.pressed ? 0.95 : 1
    onBetChanged: if (slide.tab === index) gleam.play()

    Behavior on scale { NumberAnimation { duration: 70 } }

    Surface {
        anchors.fill: parent
        radius: Theme.radius + 4
        line: Theme.gold
        lineWidth: 4
        colors: [Theme.roomLight, Theme.room, Theme.night]
    }
    Picture {
        id: picture

        x: 12
        y: 12
        width: 106
        height: width
        source: "qrc:/Lobby/art/games/" + card.icon + ".svg"
    }
    DownloadProgress {
        anchors.fill: picture
        bundles: card.bundles
        game: card.icon
        sign { parent: card; x: card.width - 38 - sign.width / 2; y: 91 - sign.height / 2 }
    }
    Gleam { id: gleam }
    Label {
        id: name

        x: 132
        y: 12
        width: card.width - (mark.visible ? 64 : 10) - x
        height: 48
        text: card.pot.title
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
    }
    Label {
        x: name.x
        y: 70
        height: 40
        text: "Mức " + card.bet.toLocaleString(Qt.locale("en_US"), "f", 0)
        color: Theme.textSoft
        fontSize: Theme.small
    }
    Surface {
        x: 10
        y: 122
        width: card.width - 2 * x
        height: 54
        radius: Theme.radius - 6
        colors: [Theme.night]

        // Nothing behind it is drawn again while the sum runs: it holds the largest that this gets.
        Rectangle {
            anchors { fill: parent; leftMargin: Theme.radius; rightMargin: Theme.radius }
            color: Theme.night

            PotAmount {
                anchors.fill: parent
                game: card.pot.game
                bet: card.bet
                takesTurns: true
                fontSize: 34
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
    EventMark {
        id: mark

        x: card.width - 38 - width / 2
        y: 18
        slide: card.slide
        game: card.icon
    }
}
