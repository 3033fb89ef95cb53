import QtQuick
import Engine
import Slots

// The large round one that everybody looks for.
ButtonElement {
    id: spin

    required property SlotMachine game
    readonly property var face: enabled ? Theme.goldFace : Theme.offFace
    readonly property int sunk: touch.pressed ? 10 : 0

    implicitWidth: 212
    implicitHeight: width + 12
    enabled: !game.playing && game.canSpin
    onClicked: game.spin()

    Surface {
        y: 12
        width: parent.width
        height: width
        radius: width / 2
        colors: [spin.face[3]]
    }
    Surface {
        y: spin.sunk
        width: parent.width
        height: width
        radius: width / 2
        line: spin.face[0]
        lineWidth: 6
        colors: spin.face.slice(0, 3)
    }
    Label {
        y: spin.sunk
        width: parent.width
        height: width
        text: "QUAY"
        color: spin.face[4]
        fontSize: width * 0.27
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
