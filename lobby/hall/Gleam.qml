import QtQuick
import Engine

// A light that glides over what it fills.
Item {
    id: gleam

    function play() { glide.restart() }

    anchors { fill: parent; margins: 4 }
    clip: true

    Rectangle {
        id: light

        visible: glide.running
        y: -gleam.height / 2
        width: 64
        height: gleam.height * 2
        rotation: 20
        gradient: Gradient {
            orientation: Gradient.Horizontal
            GradientStop { position: 0; color: Theme.clear }
            GradientStop { position: 0.5; color: Theme.gloss }
            GradientStop { position: 1; color: Theme.clear }
        }
    }
    NumberAnimation {
        id: glide

        target: light
        property: "x"
        from: -light.width
        to: gleam.width + light.width
        duration: 500
    }
}
