import QtQuick
import Core

// Coins fall from the upper edge of the element.
Particles {
    source: "qrc:/Core/art/particles/coin.svg"
    frames: 8
    cycles: 4
    height: 0
    size: 80
    rate: 14
    lifetime: 2.2
    direction: -90
    speed: 200
    gravity: 500
}
