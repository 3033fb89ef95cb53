import QtQuick
import Engine

// Stands in place of a list that hasn't come.
ButtonElement {
    id: button

    anchors.centerIn: parent
    width: Math.min(parent.width, text.implicitWidth + 2 * Theme.padding)
    height: Theme.touch

    Label {
        id: text

        anchors.fill: parent
        text: "Không tải được. Chạm để thử lại."
        color: button.touch.pressed ? Theme.gold : Theme.text
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
}
