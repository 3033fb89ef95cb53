import QtQuick
import Engine

// A side of a board: who sits there, or that one can sit down.
Item {
    id: seat

    property var player // undefined until it is known
    property bool taken

    width: 190
    height: 190

    Avatar {
        id: face

        anchors.horizontalCenter: parent.horizontalCenter
        y: 8
        width: 96
        height: 96
        visible: seat.taken
        source: seat.player?.avatar ?? "qrc:/Core/art/avatars/loading.svg"
    }
    Well {
        anchors { fill: face; margins: -4 }
        visible: !seat.taken
        radius: width / 2
        line: Theme.gold

        Picture {
            anchors.centerIn: parent
            width: 52
            height: 52
            source: "qrc:/Engine/art/icons/plus.svg"
        }
    }
    Label {
        id: name

        anchors { top: face.bottom; topMargin: 12 }
        width: parent.width
        text: seat.taken ? seat.player?.name ?? "" : "Ghế trống"
        color: seat.taken ? Theme.text : Theme.gold
        fontSize: 28
        flatLines: 1
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        anchors.top: name.bottom
        width: parent.width
        visible: seat.taken
        text: seat.player?.chips ?? ""
        color: Theme.goldLight
        fontSize: Theme.small
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
    }
}
