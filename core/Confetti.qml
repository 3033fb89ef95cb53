import QtQuick
import Engine
import Core

// Paper shot into the air: burst(80).
Particles {
    source: "qrc:/Core/art/particles/confetti.svg"
    frames: 8
    cycles: 6
    colors: [Theme.gold, Theme.goldLight, Theme.good, Theme.bad, Theme.text]
    size: 44
    lifetime: 2.6
    spread: 70
    speed: 900
    gravity: 900
    spin: 360
}
