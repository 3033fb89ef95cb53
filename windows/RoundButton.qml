import QtQuick
import Engine

// The large one that everybody looks for.
ButtonElement {
    id: button

    readonly property var face: enabled ? Theme.goldFace : Theme.offFace
    readonly property int sunk: touch.pressed ? 10 : 0

    implicitWidth: 212
    implicitHeight: width + 12
    text: "QUAY"

    Surface {
        y: 12
        width: parent.width
        height: width
        radius: width / 2
        colors: [button.face[3]]
    }
    Surface {
        y: button.sunk
        width: parent.width
        height: width
        radius: width / 2
        line: button.face[0]
        lineWidth: 6
        colors: button.face.slice(0, 3)
    }
    Label {
        y: button.sunk
        width: parent.width
        height: width
        text: button.text
        color: button.face[4]
        fontSize: width * 0.27
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
