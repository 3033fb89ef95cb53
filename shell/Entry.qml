import QtQuick
import Engine

// A line to fill in, and below it what is wrong with it.
Item {
    property alias icon: picture.source
    readonly property alias input: input
    readonly property alias complaint: complaint

    implicitHeight: input.height + complaint.height

    Picture {
        id: picture

        anchors.verticalCenter: input.verticalCenter
        width: 56
        height: 56
    }
    InputField {
        id: input

        anchors { left: picture.right; right: parent.right; leftMargin: Theme.gap }
    }
    Label {
        id: complaint

        anchors { left: input.left; top: input.bottom; leftMargin: Theme.padding }
        height: 36
        opacity: 0
        color: Theme.redFace[0]
        fontSize: Theme.small
    }
}
