import QtQuick
import Engine
import Shell

GameTip {
    id: tip

    enabled: false // touches go through

    Surface {
        anchors.fill: parent
        radius: Theme.radius - 4
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.panel, Theme.panelDark]
    }
    Label {
        anchors { fill: parent; leftMargin: Theme.padding; rightMargin: Theme.padding }
        markup: `<font color="${Theme.redFace[0]}">Chú ý: </font>${tip.text}`
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
}
