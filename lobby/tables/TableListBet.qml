import QtQuick
import Engine

// A chip for a bet. A tap on a closed one says why it is.
ButtonElement {
    id: bet

    required property var modelData
    property int zoneIndex
    readonly property bool isOpen: modelData.isOpen

    width: 184
    height: 196

    NumberAnimation on scale { from: 0.6; to: 1; duration: 250; easing.type: Easing.OutBack }

    Picture {
        width: parent.width
        height: width * 1.04
        scale: bet.touch.pressed ? 0.94 : 1
        source: "qrc:/Lobby/art/bets/" + (bet.isOpen ? Math.min(bet.zoneIndex, 3) : "locked") + ".svg"

        Label {
            anchors { fill: parent; leftMargin: 38; rightMargin: 38; bottomMargin: 10 }
            text: bet.modelData.amount
            color: bet.isOpen ? Theme.text : Theme.textSoft
            fontSize: Theme.heading
            fontSizeMode: Text.HorizontalFit
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
    LockMark {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        visible: !bet.isOpen
    }
}
