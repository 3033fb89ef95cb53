import QtQuick
import Engine
import Core

// Glints that light up all over the element.
Particles {
    source: "qrc:/Core/art/particles/sparkle.svg"
    colors: [Theme.text, Theme.goldLight]
    endColor: Qt.alpha(Theme.gold, 0)
    size: 80
    growth: 0.1
    rate: 10
    lifetime: 0.9
    speed: 20
    spread: 360
    spin: 60
}
