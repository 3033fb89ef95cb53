import QtQuick
import Engine

// A text that may be longer than its place. Each new one begins at its top.
Item {
    readonly property alias label: label

    implicitHeight: label.implicitHeight
    onVisibleChanged: page.contentY = 0

    Flickable {
        id: page

        anchors.fill: parent
        clip: true
        interactive: contentHeight > height
        contentHeight: label.height

        Label {
            id: label

            width: page.width
            height: Math.max(implicitHeight, page.height)
            wrapMode: Text.Wrap
            onTextChanged: page.contentY = 0
        }
    }
    CutEdges { view: page }
    ScrollMark { view: page; shown: page.interactive }
}
