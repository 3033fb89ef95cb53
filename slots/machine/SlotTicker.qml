import QtQuick
import Engine
import Core

// News on a strip, which isn't there before they are.
Item {
    property alias text: text

    height: 42

    Surface {
        id: ground

        anchors.fill: parent
        visible: text.visible && (first.text || second.text)
        radius: height / 2
        colors: [Theme.panelDark]
    }
    LoopText {
        id: text

        anchors { fill: parent; leftMargin: 20; rightMargin: 20 }

        Label { id: first; height: 42; color: Theme.goldLight; fontSize: 28; flatLines: 1 }
        Label { id: second; height: 42; color: Theme.goldLight; fontSize: 28; flatLines: 1 }
    }
    FadingEnds { anchors.fill: text; visible: ground.visible }
}
