import QtQuick
import Engine
import Core

// Stands where a list will be, or would be if it had any rows.
Item {
    id: state

    required property ListRequest request
    property bool isEmpty
    property alias text: nothing.text

    anchors.fill: parent

    Spinner { anchors.centerIn: parent; visible: state.request.underWay }
    Label {
        id: nothing

        anchors.centerIn: parent
        visible: state.isEmpty && state.request.answered
        color: Theme.textSoft
        fontSize: Theme.heading
    }
    TryAgain { visible: state.isEmpty && state.request.failed; onClicked: state.request.askAgain() }
}
