import QtQuick
import Engine
import Core

// The player's chips, with room for a button at its end.
Surface {
    width: 330
    height: 76
    radius: height / 2
    line: Theme.panelLine
    lineWidth: 3
    colors: [Theme.panelDark, Theme.night]

    Picture { x: 14; y: 12; width: 52; height: 52; source: "qrc:/Engine/art/coin.svg" }
    Label {
        x: 76
        width: parent.width - 130
        height: parent.height
        text: MoneyManager.shownChips
        color: Theme.gold
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
    }
}
