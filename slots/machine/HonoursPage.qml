pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby
import Windows
import Slots

// The wins that everybody may see.
WindowPage {
    id: page

    required property Honours honours
    property bool showsBigWins
    readonly property var shares: [0.26, 0.36, 0.16, 0.22]
    readonly property var sums: [2, 3]

    title: "Vinh danh"
    onVisibleChanged: {
        if (visible) {
            showsBigWins = false
            honours.ask()
        }
    }

    Row {
        id: tabs

        anchors.horizontalCenter: parent.horizontalCenter
        spacing: Theme.gap

        Button {
            text: "Nổ hũ"
            face: page.showsBigWins ? Theme.quietFace : Theme.goldFace
            onClicked: page.showsBigWins = false
        }
        Button {
            text: "Thắng lớn"
            face: page.showsBigWins ? Theme.goldFace : Theme.quietFace
            onClicked: page.showsBigWins = true
        }
    }
    TextRow {
        id: heads

        anchors.top: tabs.bottom
        width: parent.width
        height: 64
        texts: ["Tài khoản", "Thời gian", "Cược", "Thắng"]
        shares: page.shares
        sums: page.sums
    }
    Spinner { anchors.centerIn: parent; visible: page.honours.awaited && !page.honours.pots }
    TextTable {
        anchors { fill: parent; topMargin: tabs.height + heads.height + 8 }
        rows: page.showsBigWins ? page.honours.bigWins : page.honours.pots
        none: "Chưa có ai, bạn mở hàng nhé!"
        delegate: TextRow {
            required property var modelData

            height: 72
            texts: modelData
            shares: page.shares
            sums: page.sums
        }
    }
    Column {
        anchors.centerIn: parent
        visible: !page.honours.awaited && !page.honours.pots
        spacing: Theme.gap

        Label { text: "Không tải được bảng vinh danh" }
        Button {
            anchors.horizontalCenter: parent.horizontalCenter
            text: "Thử lại"
            onClicked: page.honours.ask()
        }
    }
}
