import QtQuick
import Engine
import Core

// A text and the buttons that answer it, which stay on the screen however long that is.
PopUp {
    readonly property alias label: message.label
    default property alias buttons: buttons.data

    title: "Thông báo"
    asks: true
    cardWidth: 1080
    cardHeight: Math.min(height - 80, Math.max(332, message.implicitHeight + 212)
                                      + (buttons.visibleChildren.length ? 108 : 0))

    content: [
        ScrollText {
            id: message

            anchors { left: parent.left; right: parent.right; top: parent.top; bottom: buttons.top }
            anchors.bottomMargin: Theme.gap
            label.horizontalAlignment: label.text.startsWith("- ") ? Text.AlignLeft : Text.AlignHCenter // a list
        },
        Row {
            id: buttons

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            height: visibleChildren.length ? Theme.touch : 0
            spacing: Theme.padding
        }
    ]
}
