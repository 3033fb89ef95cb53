import QtQuick
import Engine
import Table

// What a player says, in a bubble beside him.
Surface {
    id: bubble

    required property SeatElement seat
    required property int side
    required property Item avatar
    readonly property real belowButtons: // of the table
        seat.height / 2 + (Theme.touch - seat.y - seat.height / 2) / seat.scale
    readonly property bool isBesideBoard: seat.spot === 0 && side < 0

    // The player's own stands over him, clear of his cards or pieces and of what rests at the edge.
    x: isBesideBoard ? seat.width + 4 - width
       : seat.spot === 0 ? avatar.x + 80
       : side > 0 ? avatar.x + avatar.width : avatar.x - width
    y: isBesideBoard ? -height
       : seat.spot === 0 ? -height - Theme.gap
       : Math.max(avatar.y + avatar.height / 2 - height, belowButtons)
    visible: seat.said
    width: said.width + 48
    height: said.height + 28
    radius: 28
    line: Theme.gold
    lineWidth: 3
    colors: [Theme.text]

    Label {
        id: said

        anchors.centerIn: parent
        width: Math.min(implicitWidth, bubble.isBesideBoard ? 305 : 420)
        text: bubble.seat.said
        color: Theme.textOnGold
        fontSize: bubble.isBesideBoard ? Theme.small : Theme.body
        // Or it would hide what lies there; the chat has the whole text.
        flatLines: bubble.isBesideBoard ? 2 : 3
        wrapMode: Text.Wrap
    }
}
