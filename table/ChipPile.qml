pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Table

ChipPileElement {
    id: pile

    visible: false
    width: 150
    height: 84
    label: label

    Repeater {
        model: 3

        Picture {
            required property int index

            x: (pile.width - width) / 2 + [-20, 18, 0][index]
            y: [2, 4, -6][index]
            width: 52
            height: 52
            source: "qrc:/Core/art/chip.svg"
        }
    }
    Surface {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        width: Math.max(84, label.implicitWidth + 24)
        height: 40
        radius: 20
        colors: [Theme.night]

        Label {
            id: label

            anchors.fill: parent
            color: Theme.gold
            fontSize: Theme.small
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
