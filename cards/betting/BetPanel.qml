import QtQuick
import Engine
import Cards

BetPanelElement {
    id: panel

    property string title: "Tố thêm"

    visible: false
    z: 60
    width: 516
    height: 380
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
    IconButton {
        anchors { left: parent.left; leftMargin: 8 }
        y: 12
        icon: "minus"
        everyTap: true
        touch.onPressedChanged: panel.hold(touch.pressed ? -1 : 0)
    }
    Label {
        id: title

        anchors.horizontalCenter: parent.horizontalCenter
        y: 12
        height: 48
        text: panel.title
        color: Theme.textSoft
    }
    Label {
        id: amount

        anchors { horizontalCenter: parent.horizontalCenter; top: title.bottom }
        height: 60
        color: Theme.gold
        fontSize: Theme.title
        weight: Font.ExtraBold
    }
    IconButton {
        anchors { right: parent.right; rightMargin: 8 }
        y: 12
        icon: "plus"
        everyTap: true
        touch.onPressedChanged: panel.hold(touch.pressed ? 1 : 0)
    }
    Slider {
        id: slider

        anchors { left: parent.left; right: parent.right; leftMargin: 8; rightMargin: 8 }
        y: 122
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 8 }
        spacing: Theme.gap

        Button { text: "Đóng"; face: Theme.quietFace; onClicked: panel.visible = false }
        Button { text: "Đặt"; face: Theme.greenFace; stakes: true; onClicked: panel.confirmed() }
    }
}
