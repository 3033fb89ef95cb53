pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

Element {
    width: 1706
    height: 960

    Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }

    Bundles { id: content }

    Row {
        anchors.centerIn: parent
        spacing: 80

        Repeater {
            model: ["chest", "fish", "bird"]

            Picture {
                id: icon

                required property string modelData

                width: 240
                height: 240
                source: "qrc:/Lobby/art/games/" + modelData + ".svg"

                DownloadProgress {
                    anchors.fill: parent
                    bundles: content
                    game: icon.modelData
                    sign { x: 66; y: 180 }
                }
            }
        }
    }
}
