import QtQuick
import Engine
import Core

// A line of a chat: the player's own on the right, everybody else's on the left under a name.
Item {
    id: row

    required property string sender
    required property string text
    required property string picture
    required property int look
    property bool named: true

    readonly property bool isOwn: look === ChatLines.Own
    readonly property real widest: width * 0.8

    width: ListView.view.width
    height: bubble.height + 10

    Surface {
        id: bubble

        x: row.isOwn ? row.width - width : 0
        width: Math.max(name.visible ? name.width : 0, said.visible ? said.width : face.width) + 44
        height: (name.visible ? name.height : 0) + (said.visible ? said.height : face.height) + 20
        radius: 26
        colors: row.isOwn ? [Theme.felt] : Theme.quietFace.slice(0, 2)
        line: row.look === ChatLines.Mention ? Theme.gold : Theme.clear
        lineWidth: row.look === ChatLines.Mention ? 4 : 0
    }
    Label {
        id: name

        x: bubble.x + 22
        y: 8
        width: Math.min(implicitWidth, row.widest)
        flatLines: 1
        visible: row.named && !row.isOwn
        text: row.sender
        color: row.look === ChatLines.Admin ? Theme.gold : Theme.textSoft
        fontSize: Theme.small
    }
    Label {
        id: said

        x: bubble.x + 22
        y: name.visible ? name.y + name.height : 10
        width: Math.min(implicitWidth, row.widest)
        visible: !row.picture
        text: row.text
        color: row.look === ChatLines.Admin ? Theme.gold : Theme.text
        maximumLineCount: 250 // thousands would hold up the game
        elide: Text.ElideRight
        wrapMode: Text.Wrap
    }
    Picture {
        id: face

        x: said.x
        y: said.y
        width: 96
        height: 96
        visible: row.picture
        source: row.picture
    }
}
