import QtQuick
import Engine
import Core
import Slots

// All that a bonus has brought.
Item {
    id: end

    required property SlotBonus bonus
    property string counted
    readonly property bool hasWon: bonus.won !== "0"

    width: 780
    height: 400

    WinPlate {
        anchors.fill: parent
        visible: end.hasWon
        word: end.bonus.wonCaption
        wordSize: 64
        air: 60
        whole: end.bonus.won
        amount.text: end.counted
    }
    Surface {
        anchors.centerIn: parent
        visible: !end.hasWon
        width: Math.max(parent.width / 2, caption.implicitWidth + 2 * Theme.padding)
        height: parent.height / 2
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 3
        colors: [Theme.panel, Theme.night]

        Label {
            id: caption

            y: 24
            width: parent.width
            height: 56
            text: end.bonus.wonCaption
            color: Theme.textSoft
            fontSize: 36
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            y: 76
            width: parent.width
            height: 100
            text: "0"
            fontSize: 76
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
