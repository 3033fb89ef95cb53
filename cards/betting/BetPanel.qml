import QtQuick
import Engine
import Cards

BetPanelElement {
    id: panel

    visible: false
    z: 60
    width: 560
    height: 300
    slider: slider
    amount: amount
    touch.draggable: true

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.panel, Theme.panelDark]
    }
    Label {
        id: amount

        anchors.horizontalCenter: parent.horizontalCenter
        y: 10
        height: 60
        color: Theme.gold
        fontSize: Theme.title
        weight: Font.ExtraBold
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; top: amount.bottom }

        IconButton { icon: "minus"; onClicked: panel.change(-1) }
        Slider { id: slider; width: 320 }
        IconButton { icon: "plus"; onClicked: panel.change(1) }
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 8 }
        spacing: Theme.gap

        Button { text: "Bỏ qua"; face: Theme.quietFace; onClicked: panel.visible = false }
        Button { text: "Đặt"; face: Theme.greenFace; onClicked: panel.confirmed() }
    }
}
