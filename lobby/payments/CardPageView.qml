pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

CardPage {
    id: page

    key: "CARD"
    home: Qt.point(140, 0)
    width: parent.width - 280
    height: parent.height
    serial: serial
    code: code
    faceValue: faceValue

    NetworkList { x: -280; height: parent.height; choice: page.networks }
    Column {
        id: form

        width: 640
        spacing: Theme.gap / 2
        visible: page.offers.length

        DropDown { id: faceValue; width: parent.width } // all its values find room below
        InputField {
            id: serial

            width: parent.width
            placeholder: "Số seri"
            keyboard: Qt.ImhNoPredictiveText
            next: code
        }
        InputField {
            id: code

            width: parent.width
            placeholder: "Mã thẻ"
            keyboard: Qt.ImhNoPredictiveText
        }
        Button {
            width: parent.width
            text: page.request.failed ? "Tải lại bảng giá" : "Nạp thẻ"
            stakes: !page.request.failed // a card pays once
            enabled: page.request.answered || page.request.failed
            onClicked: page.request.failed ? page.request.askAgain() : page.submit()
        }
    }
    ScrollText {
        anchors { left: form.left; right: form.right; top: form.bottom; bottom: parent.bottom }
        anchors.topMargin: Theme.gap
        visible: form.visible
        label { text: page.note; color: Theme.textSoft; verticalAlignment: Text.AlignTop }
    }
    ScrollList {
        anchors { left: form.right; right: parent.right; top: parent.top; bottom: parent.bottom }
        anchors { leftMargin: 48; topMargin: 10 } // as the fields
        model: page.offers
        spacing: Theme.gap / 2
        delegate: Surface {
            id: row

            required property var modelData

            width: ListView.view.width
            height: 84
            radius: Theme.radius
            colors: [Theme.panel, Theme.panelDark]

            Label {
                anchors { left: parent.left; leftMargin: Theme.padding }
                height: parent.height
                text: row.modelData.price
                weight: Font.ExtraBold
            }
            Label {
                anchors { left: parent.horizontalCenter; leftMargin: -80 }
                anchors { right: parent.right; rightMargin: Theme.gap }
                height: parent.height
                text: row.modelData.gold
                color: Theme.gold
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
            }
        }
    }
    ListState {
        visible: !page.offers.length
        isEmpty: true
        request: page.request
        text: "Hiện chưa nhận loại thẻ nào"
    }
}
