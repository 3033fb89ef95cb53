import QtQuick
import Engine

// One of the best players: his place, who he is, and what he is known for.
Element {
    id: row

    required property int index
    required property var modelData
    readonly property bool isFirst: index < 3

    height: 96

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: row.isFirst ? Theme.gold : Theme.clear
        lineWidth: row.isFirst ? 3 : 0
        colors: row.isFirst ? [Theme.roomLight, Theme.room] : [Theme.panelDark]
    }
    Label {
        id: place

        width: 108
        height: parent.height
        text: row.index + 1
        color: row.isFirst ? Theme.gold : Theme.textSoft
        fontSize: Theme.heading
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
    Avatar {
        id: avatar

        anchors { left: place.right; verticalCenter: parent.verticalCenter }
        width: 68
        height: 68
        source: row.modelData.avatar
    }
    Label {
        anchors { left: avatar.right; right: score.left; leftMargin: 28; rightMargin: Theme.gap }
        height: parent.height
        text: row.modelData.name
        flatLines: 1
    }
    Label {
        id: score

        anchors { right: parent.right; rightMargin: Theme.padding }
        height: parent.height
        text: row.modelData.score
        color: Theme.gold
        weight: Font.ExtraBold
    }
}
