import QtQuick
import Engine

// On a bet that is closed to the player.
Surface {
    width: height
    height: 44
    radius: height / 2
    line: Theme.panelLine
    lineWidth: 2
    colors: [Theme.panelDark, Theme.night]

    Picture {
        anchors.centerIn: parent
        width: 28
        height: 28
        source: "qrc:/Engine/art/icons/lock.svg"
    }
}
