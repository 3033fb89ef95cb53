import QtQuick
import Engine

// What a phone's store would show before it takes the money.
WindowFill {
    touch.draggable: true

    Rectangle {
        anchors.fill: parent
        color: Theme.dim
    }
    Rectangle {
        anchors.centerIn: parent
        width: 760
        height: 440
        radius: Theme.radius
        color: Theme.panel
        border { width: 3; color: Theme.panelLine }

        Column {
            anchors.centerIn: parent
            spacing: Theme.padding

            Label {
                anchors.horizontalCenter: parent.horizontalCenter
                text: "Cửa hàng thử nghiệm"
                fontSize: Theme.heading
                color: Theme.gold
            }
            Label {
                objectName: "product"
                anchors.horizontalCenter: parent.horizontalCenter
            }
            Label {
                anchors.horizontalCenter: parent.horizontalCenter
                text: "Bạn không phải trả tiền thật."
                color: Theme.textSoft
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: Theme.padding

                Button { objectName: "cancel"; text: "Huỷ" }
                Button { objectName: "buy"; text: "Mua" }
            }
        }
    }
}
