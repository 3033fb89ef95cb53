import QtQuick
import Engine
import Cards

// What a player can do in a betting round.
Column {
    id: controls

    required property BettingTable table
    readonly property var buttons: ({
        [BettingTable.Btn.Raise]: raise,
        [BettingTable.Btn.Call]: call,
        [BettingTable.Btn.Fold]: fold,
        [BettingTable.Btn.Check]: check,
        [BettingTable.Btn.Open]: open
    })

    Button {
        id: raise

        text: "Tố"
        onClicked: controls.table.stateBtnAct("raise")
    }
    Button {
        id: fold

        text: "Úp bỏ"
        face: Theme.redFace
        onClicked: controls.table.stateBtnAct("fold")
    }
    Button {
        id: check

        text: "Xem"
        face: Theme.greenFace
        onClicked: controls.table.stateBtnAct("check")
    }
    Button {
        id: call

        text: "Theo"
        face: Theme.greenFace
        onClicked: controls.table.stateBtnAct("call")
    }
    Button {
        id: open

        text: "Tất tay"
        onClicked: controls.table.stateBtnAct("open")
    }
}
