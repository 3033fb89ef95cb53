import QtQuick
import Engine

// What gives way under a finger: a lit body on a darker edge, into which it is pressed.
Item {
    id: face

    property var colors: Theme.goldFace
    property bool pressed: false
    property real radius: Theme.radius
    property int edge: 8
    property real lineWidth: 3
    readonly property real sunk: pressed ? edge - 2 : 0
    readonly property bool isRound: radius >= width / 2
    readonly property bool isOff: colors[0] === Theme.offFace[0] // flat, for not all tell it by its colour

    Surface {
        visible: !face.isOff
        anchors { fill: parent; topMargin: face.edge }
        radius: face.radius
        colors: [face.colors[3]]
    }
    Surface {
        anchors { fill: parent; topMargin: face.sunk; bottomMargin: face.edge - face.sunk }
        radius: face.radius
        line: face.colors[0]
        lineWidth: face.lineWidth
        colors: face.colors.slice(face.pressed ? 1 : 0, 3)

        Surface {
            visible: !face.pressed && !face.isOff
            anchors { fill: parent; margins: 6; bottomMargin: parent.height * 0.55 }
            anchors { leftMargin: face.isRound ? face.width / 5 : 6; rightMargin: anchors.leftMargin }
            radius: face.radius - 6
            colors: [Theme.gloss, Theme.clear]
        }
    }
}
