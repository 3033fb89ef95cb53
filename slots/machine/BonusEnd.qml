import Core
import Slots

// All that a bonus has brought.
WinPlate {
    required property SlotBonus bonus
    property string counted

    width: 780
    height: 400
    word: "TỔNG THƯỞNG"
    wordSize: 64
    whole: bonus.won
    amount.text: counted
}
