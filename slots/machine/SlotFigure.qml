import QtQuick
import Engine

// An amount on the machine, with its caption.
Surface {
    id: figure

    property string caption
    property color captionColor: Theme.textSoft
    property bool isOff // it doesn't count now
    property alias value: amount
    property alias text: amount.text

    width: 300
    height: 116
    radius: Theme.radius
    line: isOff ? Theme.offFace[0] : Theme.gold
    lineWidth: 3
    colors: isOff ? Theme.offFace.slice(1, 4) : [Theme.panel, Theme.night]

    Label {
        width: parent.width
        height: 48
        text: figure.caption
        color: figure.captionColor
        fontSize: 28
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: amount

        x: 12
        y: 42
        width: parent.width - 24
        height: 68
        color: Theme.gold
        fontSize: 46
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
    }
}
