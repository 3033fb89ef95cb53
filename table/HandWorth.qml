import QtQuick
import Engine
import Table

// What a player's hand is worth, along the lower edge of his cards.
Surface {
    id: worth

    required property SeatElement seat
    required property bool isGreat // his win
    readonly property bool isLong: shortest.advanceWidth > width - 20

    visible: seat.worth && width
    x: seat.hand.x
    y: seat.hand.y + seat.hand.height - height
    width: seat.hand.width
    height: isLong ? 60 : 40
    radius: 10
    line: isGreat ? Theme.gold : Theme.panelLine
    lineWidth: isGreat ? 3 : 2
    colors: [Theme.night]

    TextMetrics {
        id: shortest

        text: worth.seat.worth
        font { family: Theme.family; weight: Font.ExtraBold; pixelSize: Theme.smallest }
    }
    Label {
        anchors { fill: parent; leftMargin: 10; rightMargin: 10 }
        text: worth.seat.worth
        color: worth.isGreat ? Theme.gold : Theme.text
        fontSize: worth.isLong ? 25 : 28
        smallest: Theme.smallest
        weight: Font.ExtraBold
        fontSizeMode: worth.isLong ? Text.Fit : Text.HorizontalFit
        wrapMode: worth.isLong ? Text.Wrap : Text.NoWrap
        flatLines: worth.isLong ? 2 : 1
        lineHeight: 0.9
        horizontalAlignment: Text.AlignHCenter
    }
}
