import QtQuick
import Engine

// One of the six pictures, by the number of its face.
Picture {
    required property int face
    readonly property var files: ["gourd", "shrimp", "crab", "fish", "rooster", "deer"]

    source: face in files ? "qrc:/Betting/bau_cua/art/" + files[face] + ".svg" : ""
}
