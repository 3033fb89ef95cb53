pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core

// A conversation as phones show it: its lines, and below them the field for the next one.
Item {
    id: pane

    property ChatLines lines
    property bool named: true // over lines of others stands who says them
    property alias field: field
    property alias placeholder: field.placeholder
    default property alias tools: tools.data

    signal sent
    signal olderWanted

    ScrollList {
        id: list

        // The newest line stays in sight until the reader scrolls up.
        property bool following: true

        anchors { left: parent.left; right: parent.right; top: parent.top; bottom: bar.top }
        anchors.bottomMargin: Theme.gap / 2
        model: pane.lines
        delegate: ChatBubble { named: pane.named }
        onVisibleChanged: {
            following = true
            polish()
        }
        onPolished: if (following && !moving) setPosition(0)
        onMovingChanged: {
            if (moving)
                return
            following = atYEnd
            if (atYBeginning)
                pane.olderWanted()
        }

        onModelChanged: following = true
        Connections {
            target: pane.lines
            function onChanged() { list.polish() }
        }
    }
    Spinner { anchors.centerIn: list; visible: !list.count && pane.lines?.page === ChatLines.Awaited }
    TryAgain {
        anchors.centerIn: list
        visible: !list.count && pane.lines?.page === ChatLines.Missing
        onClicked: pane.olderWanted()
    }
    Row {
        id: bar

        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        spacing: Theme.gap / 2

        Row { id: tools }
        InputField {
            id: field

            width: bar.width - tools.width - send.width - 2 * bar.spacing
            placeholder: "Nhập tin nhắn…"
            onSubmitted: send.clicked()
        }
        IconButton {
            id: send

            icon: "send"
            face: Theme.goldFace
            onClicked: {
                list.following = true
                pane.sent()
            }
        }
    }
}
