import QtQuick
import Engine
import Core
import Slots

// Stands where the bets will be, or what comes with them.
Item {
    id: state

    required property SlotMachine game

    anchors.fill: parent

    Spinner { anchors.centerIn: parent; visible: !state.game.refused && !state.game.levels.amounts.length }
    TryAgain { visible: state.game.refused; onClicked: state.game.askAgain() }
}
