pragma ComponentBehavior: Bound

import QtQuick
import Core
import Slots

SlotReelsElement {
    id: reels

    property size cell: Qt.size(196, 188)
    property real gap: 10
    property real apart: 0 // stand those that multiply
    property real speed: 2500 // of the first one
    property real faster: 300 // than the one before

    width: columns * cell.width + (columns - 1) * gap + apart
    height: rows * cell.height

    Repeater {
        model: reels.columns

        Reel {
            required property int index

            x: index * (width + reels.gap)
               + (index < reels.columns - reels.factorColumns ? 0 : reels.apart)
            width: reels.cell.width
            height: reels.height
            rows: reels.rows
            speed: (reels.speed + index * reels.faster) * reels.haste
            sag: 0.16
        }
    }
}
