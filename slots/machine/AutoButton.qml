import Engine
import Slots

// Switches auto-play.
Button {
    required property SlotMachine game

    text: game.autoSpin ? "Dừng" : "Tự quay"
    face: game.autoSpin ? Theme.redFace : Theme.quietFace
    stakes: !game.autoSpin
    enabled: game.autoSpin || (game.canSpin && !game.ending)
    onClicked: game.changeAutoSpin()
}
