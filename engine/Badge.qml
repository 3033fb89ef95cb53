import QtQuick
import Engine

// A small number on the corner of something that waits for the player.
Label {
    id: badge

    property var face: Theme.redFace

    color: face[4]
    fontSize: Theme.small
    weight: Font.ExtraBold
    horizontalAlignment: Text.AlignHCenter
    width: Math.max(44, implicitWidth + 20)
    height: 44

    Surface {
        z: -1
        anchors.fill: parent
        radius: height / 2
        line: Theme.text
        lineWidth: 3
        colors: [badge.face[1], badge.face[2]]
    }
}
