import QtQuick
import Engine
import Lobby

// Marks a game that has an event about its jackpot.
Picture {
    required property TopSlide slide
    required property string game
    readonly property var icons: slide.eventIcons

    width: 38
    height: 38
    visible: icons.includes(game)
    source: "qrc:/Lobby/art/event_star.svg"
}
