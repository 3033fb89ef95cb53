pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Betting

// How the coins fell in the past rounds, by the number of red ones, and the round to come.
Surface {
    id: strip

    required property XocDiaTable table

    radius: height / 2
    line: Theme.panelLine
    lineWidth: 2
    colors: [Theme.night, Theme.panelDark]

    component Count: Label {
        height: parent.height
        width: 136
        fontSize: Theme.small
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }

    Count { text: "Chẵn " + strip.table.evenRounds; color: Theme.redFace[0] }
    Count { anchors.right: parent.right; text: "Lẻ " + strip.table.oddRounds; color: Theme.blueFace[0] }
    Row {
        anchors.centerIn: parent
        spacing: 3

        Repeater {
            model: strip.table.road

            Surface {
                id: mark

                required property int modelData
                readonly property bool isToCome: modelData === 5
                readonly property var face: modelData & 1 ? Theme.blueFace : Theme.redFace

                width: 42
                height: 42
                radius: 21
                line: isToCome ? Theme.gold : face[0]
                lineWidth: isToCome ? 4 : 2
                colors: isToCome ? [Theme.night] : [face[1], face[2]]

                Label {
                    anchors.fill: parent
                    text: mark.isToCome ? "?" : mark.modelData
                    color: mark.isToCome ? Theme.gold : Theme.text
                    fontSize: Theme.small
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
}
