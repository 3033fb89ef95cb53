pragma ComponentBehavior: Bound

import QtQuick
import Engine

// A table on which everything that moves can be seen moving.
Element {
    id: scene

    readonly property string art: String(Qt.resolvedUrl("../table/art/")).replace("file://", "")

    width: 1706
    height: 960

    WindowFill {
        Picture { anchors.fill: parent; source: scene.art + "ground_1.svg" }
    }
    Picture { anchors.fill: parent; source: scene.art + "table_1.svg" }
    Repeater {
        model: ["Bay tới", "Nhảy", "Rung", "Lật bài", "Xoay", "Phóng to", "Mờ dần", "Đổi màu",
                "Vòng giờ", "Đổi chỗ"]

        Element {
            id: spot

            required property int index
            required property string modelData

            x: 213 + 256 * (index % 5)
            y: 190 + 300 * Math.floor(index / 5)
            width: 256
            height: 270

            Picture {
                objectName: "motion" + spot.index
                width: 108
                height: 151
                place: Qt.point(0, 20)
                source: scene.art + "cards/" + spot.index * 5 + ".svg"
            }
            Label {
                anchors { bottom: parent.bottom; horizontalCenter: parent.horizontalCenter }
                text: spot.modelData
            }
        }
    }
    Dimmer { objectName: "dimmer"; visible: false }
    Panel {
        objectName: "dialog"
        width: 900
        height: 480
        place: Qt.point(0, 0)
        visible: false
        title: "Thông báo"

        Label {
            anchors { fill: parent; bottomMargin: 120 }
            text: "Bạn không đủ Gold để chơi. Vui lòng nạp thêm để chơi tiếp"
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.padding

            Button { text: "Để sau"; face: Theme.quietFace }
            Button { text: "Nạp ngay" }
        }
    }
}
