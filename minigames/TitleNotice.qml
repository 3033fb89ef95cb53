import QtQuick
import Engine
import Windows

// Stands for a while in place of the title.
Label {
    required property WindowFrame frame

    parent: frame
    x: 240
    y: Theme.gap
    width: frame.purse.x - x - Theme.gap
    height: 84
    color: Theme.goldLight
    fontSize: Theme.small
    wrapMode: Text.Wrap
    horizontalAlignment: Text.AlignHCenter
}
