import QtQuick
import Engine

// In place of the table of a game that has none yet.
Element {
    width: 1706
    height: 960

    Label { anchors.centerIn: parent; text: "Ở bàn chơi" }
}
