pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Betting

CoinPlateElement {
    id: plate

    width: 256
    height: 256
    bowl: bowl

    Picture { anchors.fill: parent; source: "qrc:/Betting/xoc_dia/art/lacquer_plate.svg" }
    Repeater {
        model: plate.coins

        Picture {
            required property int index
            required property point modelData

            x: (plate.width - width) / 2 + modelData.x
            y: (plate.height - height) / 2 - modelData.y
            width: 72
            height: 72
            source: `qrc:/Betting/xoc_dia/art/coin_${index < plate.reds ? "red" : "white"}.svg`
        }
    }
    Element {
        id: bowl

        width: 226
        height: 226

        Picture { anchors.fill: parent; source: "qrc:/Betting/art/bowl.svg" }
    }
}
