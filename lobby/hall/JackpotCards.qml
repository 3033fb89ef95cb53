pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

// The games that are downloaded.
Row {
    id: cards

    required property LobbyControl lobby

    spacing: Theme.gap

    Bundles { id: downloads }

    Repeater {
        model: ["chest", "bird", "fish"]

        JackpotCard {
            required property string modelData

            width: (cards.width - 2 * cards.spacing) / 3
            height: cards.height
            icon: modelData
            slide: cards.lobby.topSlide
            bundles: downloads
            onClicked: cards.lobby.navigation.enterGame(icon)
        }
    }
}
