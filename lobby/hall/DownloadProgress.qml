import QtQuick
import Engine
import Lobby

// Lies on the icon of a game that is downloaded: it offers the download, and the icon fills with
// colour as the bundle comes.
Item {
    id: overlay

    required property Bundles bundles
    required property string game
    readonly property bool isLoading: bundles.loading === game
    readonly property var ready: bundles.ready
    readonly property string picture: "qrc:/Lobby/art/games/" + game + ".svg"

    anchors.fill: parent

    Item {
        anchors.fill: parent
        visible: overlay.isLoading

        Picture { anchors.fill: parent; source: overlay.picture; tint: Theme.quietFace[1] }
        Picture {
            anchors.fill: parent
            source: overlay.picture
            fill: Picture.FromBottom
            filled: overlay.bundles.progress
        }
        Well {
            anchors.centerIn: parent
            active: true
            width: 136
            height: 68

            Label {
                anchors.centerIn: parent
                text: Math.floor(100 * overlay.bundles.progress) + "%"
                fontSize: Theme.heading
                weight: Font.ExtraBold
                color: Theme.gold
            }
        }
    }
    IconButton {
        anchors { left: parent.left; bottom: parent.bottom; margins: -Theme.gap }
        visible: !overlay.isLoading && !overlay.ready.includes(overlay.game)
        icon: "download"
        face: Theme.greenFace
        onClicked: overlay.bundles.loadData(overlay.game)
    }
}
