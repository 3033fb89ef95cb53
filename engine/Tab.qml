import QtQuick
import Engine

// One of a row of toggles that change what is shown below them.
ToggleElement {
    id: tab

    implicitWidth: Math.max(Theme.touch * 2, caption.implicitWidth + 2 * Theme.padding)
    implicitHeight: Theme.touch

    Face {
        id: body

        anchors { fill: parent; topMargin: 8; bottomMargin: 6 }
        colors: tab.checked ? Theme.goldFace : tab.enabled ? Theme.quietFace : Theme.offFace
        pressed: tab.touch.pressed || tab.checked
    }
    Label {
        id: caption

        anchors { fill: body; topMargin: body.sunk }
        text: tab.text
        color: body.colors[4]
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
