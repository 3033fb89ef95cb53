import QtQuick
import Engine

// What a phone's store would show before it takes the money.
WindowFill {
    Dimmer {}
    Panel {
        anchors.centerIn: parent
        width: 860
        height: 480
        title: "Cửa hàng thử nghiệm"

        NumberAnimation on scale { from: 0; to: 1; duration: 250; easing.type: Easing.OutBack }

        Label {
            id: product

            objectName: "product"
            anchors { left: parent.left; right: parent.right; top: parent.top }
            height: 100
            fontSize: Theme.heading
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            anchors { left: parent.left; right: parent.right; top: product.bottom }
            text: "Mua thử, không mất tiền thật"
            color: Theme.textSoft
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.padding

            Button { objectName: "cancel"; text: "Hủy"; face: Theme.quietFace }
            Button { objectName: "buy"; text: "Mua"; stakes: true }
        }
    }
}
