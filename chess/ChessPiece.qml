import QtQuick
import Engine
import Chess

ChessPieceElement {
    id: piece

    Picture {
        anchors.fill: parent
        source: piece.face
    }
    Surface { // nobody else knows what it was
        anchors { right: parent.right; top: parent.top }
        visible: piece.marked
        width: parent.width * 0.4
        height: width
        radius: width / 2
        line: Theme.text
        lineWidth: 4
        colors: [Theme.networkBlue]
    }
}
