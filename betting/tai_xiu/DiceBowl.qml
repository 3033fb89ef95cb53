pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Betting

DiceBowlElement {
    id: plate

    // How the dice come to lie, whatever they show.
    readonly property var spots: [[0, -72, -8], [-78, 56, 12], [76, 62, -17]]
    readonly property var urgencies: [Theme.text, Theme.gold, Theme.redFace[0]]
    readonly property var winnersFace: winner === TaiXiuRoom.Tai ? Theme.redFace : Theme.greenFace
    readonly property string total: winner < 0 ? "" : sum + " điểm"

    width: 510
    height: 510
    bowl: bowl

    Picture {
        anchors.fill: parent
        visible: TaiXiuRoom.phase === TaiXiuRoom.Bet
        source: "qrc:/Core/art/turning_ring.svg"
        rotation: TaiXiuRoom.ringTurn
    }
    Picture {
        anchors { fill: parent; margins: 14 }
        source: "qrc:/Betting/art/plate.svg"
    }
    Surface {
        anchors.centerIn: parent
        visible: time.visible
        width: 384
        height: width
        radius: width / 2
        colors: [Theme.dim]
    }
    Column {
        id: time

        anchors.centerIn: parent
        visible: !bowl.visible && !plate.dice.length

        Label {
            anchors.horizontalCenter: parent.horizontalCenter
            text: TaiXiuRoom.caption
            color: plate.urgencies[TaiXiuRoom.urgency]
            fontSize: Theme.heading
            weight: Font.ExtraBold
        }
        Label {
            anchors.horizontalCenter: parent.horizontalCenter
            height: 110
            text: TaiXiuRoom.countdown
            color: plate.urgencies[TaiXiuRoom.urgency]
            fontSize: 92
            weight: Font.ExtraBold
        }
    }
    Repeater {
        model: plate.dice

        Picture {
            required property int index
            required property int modelData

            x: (plate.width - width) / 2 + plate.spots[index][0]
            y: (plate.height - height) / 2 + plate.spots[index][1]
            width: 138
            height: 138
            rotation: plate.spots[index][2]
            source: "qrc:/Betting/art/die_" + modelData + ".svg"
        }
    }
    Badge {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        visible: text
        height: 64
        width: implicitWidth + 56
        text: plate.total
        face: plate.winnersFace.slice(1) // deep, under light text
        color: Theme.text
        fontSize: Theme.heading
    }
    Element {
        id: bowl

        width: 440
        height: 440
        touch.draggable: true
        touch.onDragged: plate.pull()

        Picture { anchors.fill: parent; source: "qrc:/Betting/art/bowl.svg" }
    }
}
