import QtQuick
import Engine
import Core

PlayerHeaderElement {
    signal clicked

    // In steps, so that what stands behind it keeps still while the chips run.
    implicitWidth: Math.ceil((balances.x + balances.width) / 24) * 24
    implicitHeight: 120
    avatar: face
    name: nick
    chip: chips
    man: men
    Component.onCompleted: touch.clicked.connect(clicked)

    Avatar {
        id: face

        anchors.verticalCenter: parent.verticalCenter
        width: 108
        height: 108
    }
    Label {
        id: nick

        anchors { left: face.right; leftMargin: Theme.gap; top: parent.top; topMargin: 8 }
        flatLines: 1
        weight: Font.ExtraBold
        color: Theme.gold
    }
    Row {
        id: balances

        anchors { left: face.right; leftMargin: Theme.gap; bottom: parent.bottom; bottomMargin: 8 }
        spacing: Theme.gap / 2

        Picture { width: 40; height: 40; source: "qrc:/Engine/art/coin.svg" }
        Label { id: chips }
        Item { width: Theme.gap; height: 1 }
        Picture { width: 40; height: 40; source: "qrc:/Engine/art/man.svg" }
        Label { id: men }
    }
}
