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

        anchors { left: parent.left; top: parent.top; margins: 14 }
        width: 146
        height: width
        source: "qrc:/Lobby/art/games/" + card.icon + ".svg"

        DownloadProgress { bundles: card.bundles; game: card.icon }
    }
    Gleam { id: gleam }
    Label {
        id: name

        anchors { left: picture.right; right: parent.right; top: picture.top }
        anchors { leftMargin: 14; rightMargin: Theme.gap }
        height: 48
        text: card.pot.title
        fontSize: 28
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
    }
    Label {
        anchors { left: name.left; top: name.bottom }
        height: 36
        text: "Mức " + card.bet.toLocaleString(Qt.locale("en_US"), "f", 0)
        color: Theme.textSoft
        fontSize: Theme.small
    }
    Surface {
        id: amount

        anchors { left: picture.right; right: parent.right; bottom: parent.bottom }
        anchors { leftMargin: -60; rightMargin: Theme.gap; bottomMargin: 12 }
        height: 68
        radius: Theme.radius - 4
        line: Theme.gold
        lineWidth: 4
        colors: [Theme.night]

        Rectangle { anchors { fill: parent; margins: 8 } color: Theme.night }
        PotAmount {
            anchors { fill: parent; margins: 8 }
            game: card.pot.game
            bet: card.bet
            takesTurns: true
            horizontalAlignment: Text.AlignHCenter
        }
    }
    EventMark {
        anchors { left: parent.left; top: parent.top; margins: -4 }
        slide: card.slide
        icon: card.icon
    }
}
