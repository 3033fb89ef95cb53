import QtQuick
import Core
import Slots

// Which lines the player plays.
PopUp {
    id: chooser

    required property LineChoice lines

    closable: true
    cardWidth: 1180
    cardHeight: 768
    title: "Chọn dòng"

    LineButtons { width: parent.width; lines: chooser.lines }
}
