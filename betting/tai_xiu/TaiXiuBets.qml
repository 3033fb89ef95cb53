pragma ComponentBehavior: Bound

import QtQuick
import Lobby
import Betting

// The player's own bets, the newest first.
Item {
    id: list

    required property TaiXiuRecords records
    readonly property var shares: [0.13, 0.2, 0.09, 0.16, 0.14, 0.14, 0.14]

    TextRow {
        id: heads

        width: parent.width
        height: 72
        texts: ["Phiên", "Thời gian", "Cửa", "Kết quả", "Đặt", "Trả lại", "Nhận"]
        shares: list.shares
    }
    TextTable {
        anchors { fill: parent; topMargin: heads.height + 8 }
        rows: list.records.bets
        none: "Bạn chưa đặt cược phiên nào."
        delegate: TextRow {
            required property var modelData

            height: 78
            texts: modelData
            shares: list.shares
        }
    }
}
