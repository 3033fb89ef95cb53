import Windows
import Slots

RoundButton {
    required property SlotMachine game

    enabled: !game.playing && game.canSpin
    onClicked: game.spin()
}
