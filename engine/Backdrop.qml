import QtQuick
import Engine

// The scenery behind a game. It has a shape, so that it is never pulled: its picture goes on beyond the field,
// by 214 at the sides and 160 above and below it, and grows as a whole where a window needs still more.
WindowFill {
    id: backdrop

    property alias source: picture.source

    Picture {
        id: picture

        readonly property real grown: Math.max(1, backdrop.width / 2134, backdrop.height / 1280)

        anchors.centerIn: parent
        width: 2134 * grown
        height: 1280 * grown
    }
}
