import QtQuick
import Engine
import Lobby

// Marks a game that has an event about its jackpot.
Item {
    required property TopSlide slide
    required property string icon
    readonly property var icons: slide.eventIcons

    width: 84
    height: 84
    visible: icons.includes(icon)

    Picture {
        anchors.fill: parent
        source: "qrc:/Lobby/art/star_light.svg"
        rotation: parent.slide.lightTurn
    }
    Picture {
        anchors.centerIn: parent
        width: 44
        height: 44
        source: "qrc:/Lobby/art/event_star.svg"
    }
}
