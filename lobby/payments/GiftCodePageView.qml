import QtQuick
import Engine
import Lobby

GiftCodePage {
    id: page

    key: "GIFT"
    width: parent.width
    height: parent.height
    code: code

    Column {
        anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 48 }
        spacing: Theme.padding

        Picture {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 160
            height: 160
            source: "qrc:/Engine/art/icons/gift.svg"
        }
        GiftCodeField {
            id: code

            width: 760
            onSubmitted: page.redeem()
        }
        Button {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 360
            text: "Nhận quà"
            enabled: !page.payment.underWay
            onClicked: page.redeem()
        }
    }
}
