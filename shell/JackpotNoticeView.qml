import QtQuick
import Engine
import Shell

JackpotNotice {
    id: news

    // Of both lines, where they stand as one text: the first is the longer one.
    readonly property int shared: Theme.small * Math.min(1, heading.width / heading.implicitWidth)

    anchors.fill: parent
    highlight: Theme.gold
    banner: banner
    heading: heading
    notice: notice

    component Line: Label {
        x: 14
        width: parent.width - 28
        height: parent.height / 2 - 4
        fontSize: Theme.small
        smallest: Theme.smallest
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
        flatLines: 1
    }

    Element {
        id: banner

        visible: false
        touch.draggable: true // nobody taps what he can't see

        Surface {
            anchors.fill: parent
            radius: Theme.radius - 4
            line: Theme.gold
            lineWidth: 3
            colors: [Theme.panel, Theme.panelDark]

            Line { id: heading; y: 2 }
            Line {
                id: notice

                y: parent.height / 2 - 2
                color: news.wide ? Theme.text : Theme.gold
                fontSize: news.wide ? Math.max(Theme.smallest, news.shared) : Theme.body
                weight: news.wide ? Font.Bold : Font.ExtraBold
            }
        }
    }
}
