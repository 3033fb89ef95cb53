import QtQuick
import Engine
import Core
import Slots

// The pot of the chosen bet.
Surface {
    id: plate

    required property SlotMachine game

    width: 500
    height: 100
    radius: 34
    line: Theme.gold
    lineWidth: 5
    colors: [Theme.redFace[2], Theme.night]

    PotAmount {
        anchors.fill: parent
        game: plate.game.code
        bet: plate.game.levels.bet
        fontSize: Math.min(66, plate.width / 7)
        horizontalAlignment: Text.AlignHCenter
    }
}
