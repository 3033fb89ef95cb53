import QtQuick
import Engine
import Core

// A text and the buttons that answer it.
PopUp {
    id: dialog

    readonly property alias label: label
    default property alias buttons: buttons.data

    title: "Thông báo"
    cardWidth: 1080
    cardHeight: Math.max(332, label.implicitHeight + 212) + (buttons.visibleChildren.length ? 108 : 0)

    content: [
        Label {
            id: label

            anchors { left: parent.left; right: parent.right; top: parent.top; bottom: buttons.top }
            anchors.bottomMargin: Theme.gap
            wrapMode: Text.Wrap
            horizontalAlignment: text.startsWith("- ") ? Text.AlignLeft : Text.AlignHCenter // a list
        },
        Row {
            id: buttons

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            height: visibleChildren.length ? Theme.touch : 0
            spacing: Theme.padding
        }
    ]
}
