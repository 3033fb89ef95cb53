pragma Singleton

import QtQuick

// The looks of the game in one place: nothing else names a colour or a type size.
QtObject {
    // A deep, warm casino at night: wine red rooms, green felt, and gold for what matters.
    readonly property color night: "#1a0b14"
    readonly property color room: "#3a1226"
    readonly property color roomLight: "#6a1f3d"
    readonly property color felt: "#0f5b47"
    readonly property color feltLight: "#1c8a68"
    readonly property color panel: "#4a1830"
    readonly property color panelDark: "#2c0e1d"
    readonly property color panelLine: "#8f4a52"
    readonly property color gold: "#ffc94d"
    readonly property color goldLight: "#ffe9a8"
    readonly property color goldDark: "#b8731b"
    readonly property color text: "#fff6e6"
    readonly property color textSoft: "#e0b9ae"
    readonly property color textOnGold: "#4a1d0b"
    readonly property color good: "#3fc67a"
    readonly property color bad: "#f2584b"
    readonly property color dim: "#b3120610"

    readonly property string family: "Manrope"
    readonly property int title: 48
    readonly property int heading: 40
    readonly property int body: 32
    readonly property int small: 26

    readonly property int gap: 16
    readonly property int padding: 32
    readonly property int radius: 24
    readonly property int touch: 108
}
