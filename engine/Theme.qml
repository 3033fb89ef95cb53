pragma Singleton

import QtQuick

// The looks of the game in one place: nothing else names a colour or a type size.
QtObject {
    // A deep, warm casino at night: wine red rooms, green felt, and gold for what matters.
    readonly property color night: "#16060e"
    readonly property color room: "#3d0f24"
    readonly property color roomLight: "#7a1f3f"
    readonly property color felt: "#0b4a3a"
    readonly property color feltLight: "#1f8f6b"
    readonly property color panel: "#64203a"
    readonly property color panelDark: "#2b0b1a"
    readonly property color panelLine: "#a5606a"
    readonly property color gold: "#ffc94d"
    readonly property color goldLight: "#fff0b8"
    readonly property color woodLight: "#cf9a5f" // under pieces, light and dark
    readonly property color wood: "#a8703c"
    readonly property color goldDark: "#b8731b"
    readonly property color text: "#fff6e6"
    readonly property color textSoft: "#e0b9ae"
    readonly property color textOnGold: "#4a1d0b"
    readonly property color good: "#3fc67a"
    readonly property color bad: "#f2584b"
    readonly property color link: "#40a0ff"
    readonly property color networkOrange: "#f67c2a"
    readonly property color networkBlue: "#1fa4ff"
    readonly property color networkRed: "#e81d1d"
    readonly property color dim: "#b0100409"
    readonly property color shade: "#54100409" // over what has lost
    readonly property color veil: "#b8200612"
    readonly property color shadow: "#28000000"
    readonly property color gloss: "#50ffffff"
    readonly property color clear: "#00ffffff"

    // Faces of what is pressed: its light from the top down, the edge below it, and its text.
    readonly property var goldFace: ["#ffe88f", "#ffc23e", "#ec9a2c", "#8a4a12", textOnGold]
    readonly property var greenFace: ["#6fdc95", "#2fb56a", "#178a52", "#0a4f33", "#08301f"]
    readonly property var redFace: ["#ff8b78", "#e2443d", "#b3202d", "#640c1c", text]
    readonly property var blueFace: ["#8cc4ff", "#2f78d8", "#1c4a9e", "#0b2154", text]
    readonly property var quietFace: ["#8a4661", "#6b2a47", "#521b36", "#260a18", text]
    readonly property var offFace: ["#6d5862", "#57434d", "#4a3741", "#281b22", "#a8949c"]

    readonly property real outdated: 0.35 // opacity of rows in whose place others are on their way

    readonly property string family: "Manrope"
    readonly property int display: 100
    readonly property int title: 48
    readonly property int heading: 40
    readonly property int body: 32
    readonly property int small: 26
    readonly property int smallest: 22 // only where a whole sum has to stand in a line

    readonly property int gap: 16
    readonly property int padding: 32
    readonly property int radius: 24
    readonly property int touch: 108
}
