import QtQuick
import Engine
import Lobby

LobbyControl {
    width: 1706
    height: 960

    WindowFill {
        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
    }
}
