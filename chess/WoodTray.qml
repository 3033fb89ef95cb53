import Engine

// Light enough for pieces of both colours.
Surface {
    radius: Theme.radius
    line: Theme.goldDark
    lineWidth: 3
    colors: [Theme.wood, Theme.woodLight]
}
