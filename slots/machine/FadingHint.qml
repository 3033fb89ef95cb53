import QtQuick
import Engine

// Says for a moment why nothing happens.
Surface {
    id: hint

    property string text

    function show() {
        opacity = 1
        fading.restart()
    }

    anchors.centerIn: parent
    width: 720
    height: 120
    opacity: 0
    visible: opacity > 0
    radius: Theme.radius
    line: Theme.gold
    lineWidth: 4
    colors: [Theme.panel, Theme.night]

    Label {
        anchors.fill: parent
        text: hint.text
        fontSize: Theme.heading
        horizontalAlignment: Text.AlignHCenter
    }
    NumberAnimation {
        id: fading

        target: hint
        property: "opacity"
        to: 0
        duration: 2000
        easing.type: Easing.InCubic // so that it can be read
    }
}
