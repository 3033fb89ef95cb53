import QtQuick
import Engine

// What scrolls fades at its lower end while more follows, or a line of text would end in its middle.
Rectangle {
    required property Flickable view

    anchors { left: view.left; right: view.right; bottom: view.bottom }
    visible: !view.atYEnd
    height: 56
    gradient: Gradient {
        GradientStop { position: 0; color: Qt.alpha(Theme.panelDark, 0) }
        GradientStop { position: 1; color: Theme.panelDark }
    }
}
