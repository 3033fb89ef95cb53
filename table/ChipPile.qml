pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Table

ChipPileElement {
    id: pile

    property int textSize: Theme.small

    visible: false
    width: 150
    height: 44 + plate.height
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
        id: plate

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        width: Math.max(84, label.implicitWidth + 24)
        height: pile.textSize + 14
        radius: height / 2
        colors: [Theme.night]

        Label {
            id: label

            anchors.fill: parent
            color: Theme.gold
            fontSize: pile.textSize
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
