import QtQuick
import Engine

Item {
    id: row

    required property var modelData

    signal watched

    height: 112

    Well { anchors.fill: parent }
    Picture {
        id: game

        x: 16
        anchors.verticalCenter: parent.verticalCenter
        width: 92
        height: 92
        source: row.modelData.icon ? "qrc:/Lobby/art/games/" + row.modelData.icon + ".svg" : ""
    }
    Label {
        anchors { left: game.right; leftMargin: 24 }
        width: 220
        height: parent.height
        text: row.modelData.title
        color: Theme.gold
        weight: Font.ExtraBold
    }
    Avatar {
        id: face

        x: 390
        anchors.verticalCenter: parent.verticalCenter
        width: 80
        height: 80
        source: row.modelData.avatar
    }
    Label {
        anchors { left: face.right; leftMargin: 24 }
        width: 300
        height: parent.height
        text: row.modelData.opponent
        flatLines: 1
    }
    Column {
        x: 830
        anchors.verticalCenter: parent.verticalCenter

        Label { text: row.modelData.time; fontSize: 30 }
        Label { text: row.modelData.duration; color: Theme.textSoft; fontSize: Theme.small }
    }
    Button {
        anchors { right: parent.right; rightMargin: Theme.gap; verticalCenter: parent.verticalCenter }
        width: 240
        text: "Xem lại"
        onClicked: row.watched()
    }
}
