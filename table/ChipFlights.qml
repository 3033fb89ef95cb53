import QtQuick
import Engine
import Table

ChipFlightsElement {
    chip: Picture {
        width: 60
        height: 60
        source: "qrc:/Core/art/chip.svg"
    }
}
