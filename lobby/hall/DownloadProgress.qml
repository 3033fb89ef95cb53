import QtQuick
import Engine
import Lobby

// Over the icon of a game that is downloaded: beside it stands a sign that offers the download, and the
// icon fills with colour as the bundle comes.
Item {
    id: overlay

    required property Bundles bundles
    required property string game
    property alias sign: sign
    readonly property bool isLoading: bundles.loading === game
    readonly property var ready: bundles.ready
    readonly property string picture: "qrc:/Lobby/art/games/" + game + ".svg"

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
    }
    Item {
        id: sign

        width: Theme.touch
        height: Theme.touch

        IconButton {
            anchors.centerIn: parent
            visible: !overlay.isLoading && !overlay.ready.includes(overlay.game)
            icon: "download"
            face: Theme.greenFace
            size: 52
            onClicked: overlay.bundles.loadData(overlay.game)
        }
        Badge {
            anchors.centerIn: parent
            visible: overlay.isLoading
            text: Math.floor(100 * overlay.bundles.progress) + "%"
            face: Theme.quietFace
        }
    }
}
