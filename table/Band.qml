import QtQuick
import Engine

// A text across the felt. Its ground fades beside it, before the players' cards. A mere figure has a disc.
Rectangle {
    id: band

    property string text
    property string longest: text // of those that follow one another on the same ground
    property int fontSize: 0.8 * Theme.display
    property real room: 1100
    readonly property bool isFigure: Number(text)
    readonly property color edge: isFigure ? Theme.dim : Theme.clear
    readonly property real textRoom: 0.86 * width
    readonly property real fades: (width - Math.min(textRoom, longestText.advanceWidth)) / 2 / width

    visible: text
    width: isFigure ? height : Math.min(room, longestText.advanceWidth / 0.7)
    height: 1.45 * fontSize // marks and tails stay in it
    radius: isFigure ? height / 2 : 0
    gradient: Gradient {
        orientation: Gradient.Horizontal
        GradientStop { position: 0; color: band.edge }
        GradientStop { position: band.fades; color: Theme.dim }
        GradientStop { position: 1 - band.fades; color: Theme.dim }
        GradientStop { position: 1; color: band.edge }
    }

    TextMetrics {
        id: longestText

        text: band.longest
        font { family: Theme.family; weight: Font.ExtraBold; pixelSize: band.fontSize }
    }
    Label {
        anchors.centerIn: parent
        width: band.textRoom
        text: band.text
        color: Theme.gold
        fontSize: band.fontSize
        flatLines: 1 // there are names in it
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
    }
}
