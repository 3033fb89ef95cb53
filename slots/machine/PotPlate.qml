import QtQuick
import Engine
import Core
import Slots

// The pot of the chosen bet.
Surface {
    id: plate

    required property SlotMachine game

    opacity: amount.visible ? 1 : 0
    width: 500
    height: 100
    radius: 34
    line: Theme.gold
    lineWidth: 5
    colors: [Theme.redFace[2], Theme.night]

    PotAmount {
        id: amount

        anchors { fill: parent; leftMargin: 16; rightMargin: 16 }
        caption: "Hũ "
        game: plate.game.code
        bet: plate.game.bet
        fontSize: Math.min(60, plate.width / 7)
        horizontalAlignment: Text.AlignHCenter
    }
}
