import QtQuick
import Engine
import Windows
import Slots

// The frame of a slot in a floating window, with the pages that all of them have.
WindowFrame {
    id: frame

    required property SlotMachine slot
    property string hint // below the pay table

    game: slot
    guidePage: payTable
    tools: IconButton { icon: "trophy"; onClicked: honours.visible = true }

    PayTablePage {
        id: payTable

        parent: frame
        game: frame.slot
        hint: frame.hint
    }
    HonoursPage { id: honours; parent: frame; honours: frame.slot.honours }
}
