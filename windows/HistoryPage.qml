pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby
import Windows

WindowPage {
    id: page

    property alias game: history.game
    property alias columns: history.columns
    property var titles: ["Ván", "Thời gian", "Cược", "Kết quả", "Số dư"]
    property var shares: [0.1, 0.32, 0.16, 0.2, 0.22]

    title: "Lịch sử"

    GameHistory { id: history; anchors.fill: parent }
    TextRow { id: heads; width: parent.width; height: 64; texts: page.titles; shares: page.shares }
    TextTable {
        anchors { fill: parent; topMargin: heads.height + 8 }
        rows: history.rows
        none: "Bạn chưa chơi ván nào."
        delegate: TextRow {
            required property var modelData

            height: 72
            texts: modelData
            shares: page.shares
        }
    }
}
