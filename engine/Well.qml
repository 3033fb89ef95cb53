import Engine

// A hollow in a panel, for what the player fills in or picks.
Surface {
    property bool active: false

    radius: Theme.radius - 4
    line: active ? Theme.gold : Theme.panelLine
    lineWidth: active ? 4 : 2
    colors: [Theme.night, Theme.panelDark]
}
