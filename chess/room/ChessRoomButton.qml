import QtQuick
import Engine

// A room with its bets, and how many play there.
ButtonElement {
    id: button

    required property int index
    required property var modelData
    property bool current
    readonly property var bets: modelData.bets

    Plate { anchors.fill: parent; visible: button.current }
    Surface {
        anchors.fill: parent
        visible: !button.current
        radius: Theme.radius + 8
        line: Theme.panelLine
        lineWidth: 2
        colors: button.touch.pressed ? [Theme.panelDark, Theme.night] : [Theme.panel, Theme.panelDark]
    }
    Picture {
        id: chip

        x: 18
        anchors.verticalCenter: parent.verticalCenter
        width: 84
        height: 88
        source: "qrc:/Lobby/art/bets/" + button.index + ".svg"
    }
    Column {
        anchors { left: chip.right; leftMargin: 14; right: parent.right; rightMargin: 14 }
        anchors.verticalCenter: parent.verticalCenter

        Label {
            width: parent.width
            text: button.modelData.name
            color: button.current ? Theme.gold : Theme.text
            flatLines: 1
            fontSizeMode: Text.HorizontalFit
            weight: Font.ExtraBold
        }
        Label {
            width: parent.width
            visible: button.bets.length > 0
            text: button.bets[0] + " – " + button.bets[button.bets.length - 1]
            color: Theme.goldLight
            fontSize: 28
            fontSizeMode: Text.HorizontalFit
        }
        Row {
            spacing: 6

            Picture {
                anchors.verticalCenter: parent.verticalCenter
                width: 30
                height: 30
                source: "qrc:/Engine/art/icons/player.svg"
            }
            Label {
                text: button.modelData.players
                color: Theme.textSoft
                fontSize: Theme.small
            }
        }
    }
}
