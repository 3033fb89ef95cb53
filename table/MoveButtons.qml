import QtQuick
import Table

// What a player can do in his turn. They are dim while a move of his is on its way.
Column {
    required property SeatedTable table
    property bool covered // by what one of them has opened

    anchors { right: parent.right; bottom: parent.bottom; margins: 8 }
    enabled: !covered && !table.moving
}
