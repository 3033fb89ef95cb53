import Engine
import Table

ChipFlightsElement {
    chip: Picture { width: 60; height: 60 }
}
