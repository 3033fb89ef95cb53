import QtQuick
import Engine
import Betting

// Where the player types what a tap lays down.
Element {
    id: panel

    required property BauCua game
    readonly property InputField field: input

    visible: false
    z: 30
    width: 868
    height: 260
    touch.draggable: true

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 4
        colors: [Theme.panel, Theme.night]
    }
    Label {
        x: Theme.padding
        height: 96
        text: "Số Gold cho mỗi lần chạm"
        color: Theme.gold
        fontSize: Theme.heading
        weight: Font.ExtraBold
    }
    Row {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 28 }
        spacing: Theme.gap

        InputField {
            id: input

            width: 400
            maxLength: 10
            letters: /[0-9]*/
            keyboard: Qt.ImhDigitsOnly
            placeholder: "Nhập số Gold"
            onSubmitted: accept.clicked()
        }
        Button {
            implicitWidth: 160
            text: "Xóa"
            face: Theme.quietFace
            onClicked: panel.game.clearOtherChip()
        }
        Button {
            id: accept

            implicitWidth: 200
            text: "Đồng ý"
            face: Theme.greenFace
            onClicked: {
                panel.visible = false
                panel.game.takeOtherChip()
            }
        }
    }
}
