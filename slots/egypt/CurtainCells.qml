pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Slots

CurtainCellsElement {
    id: cells

    width: columns * 218 - 8
    height: rows * 196 - 6
    curtain: curtain

    Repeater {
        model: cells.columns * cells.rows

        Picture {
            required property int index

            x: Math.floor(index / cells.rows) * 218 + 12
            y: (index % cells.rows) * 196 + 2
            width: 186
            height: 186
        }
    }
    Item {
        anchors { fill: parent; margins: -6 }
        clip: true

        Picture { id: curtain; width: parent.width; height: parent.height; source: "qrc:/Slots/egypt/art/curtain.svg" }
    }
}
