pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

ScrollList {
    id: list

    required property NetworkChoice choice

    width: 260
    model: choice.networks
    spacing: Theme.gap
    delegate: MobileNetwork {
        required property int index
        required property var modelData

        code: modelData.code
        name: modelData.name
        chosen: index === list.choice.index
        otherLogo: "other_" + modelData.looks
        otherColor: [Theme.good, Theme.textSoft][modelData.looks]
        onClicked: list.choice.choose(index)
    }
}
