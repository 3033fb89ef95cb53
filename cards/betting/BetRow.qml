import QtQuick
import Engine
import Cards

// The panel for a raise in a single row, where players sit all round.
BetPanelElement {
    id: panel

    visible: false
    z: 60
    width: row.width + 2 * Theme.gap
    height: Theme.touch
    slider: slider
    amount: amount
    touch.draggable: true

    Surface {
        anchors { fill: parent; topMargin: 3; bottomMargin: 3 }
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.panel, Theme.panelDark]
    }
    Row {
        id: row

        anchors.horizontalCenter: parent.horizontalCenter

        Item {
            width: 180
            height: Theme.touch

            Label {
                y: 10
                width: parent.width
                height: 38
                text: "Tố thêm"
                color: Theme.textSoft
                fontSize: Theme.small
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                id: amount

                y: 46
                width: parent.width
                height: 52
                color: Theme.gold
                fontSize: Theme.heading
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
                horizontalAlignment: Text.AlignHCenter
            }
        }
        IconButton { icon: "minus"; everyTap: true; touch.onPressedChanged: panel.hold(touch.pressed ? -1 : 0) }
        Slider { id: slider; width: 320 }
        IconButton { icon: "plus"; everyTap: true; touch.onPressedChanged: panel.hold(touch.pressed ? 1 : 0) }
        // Between the stake and "+", which is tapped again and again.
        IconButton { icon: "close"; onClicked: panel.visible = false }
        Button { text: "Đặt"; face: Theme.greenFace; stakes: true; onClicked: panel.confirmed() }
    }
}
