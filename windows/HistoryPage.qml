import QtQuick
import Core
import Windows

TablePage {
    id: page

    property alias game: history.game
    property alias columns: history.columns

    title: "Lịch sử"
    titles: ["Lượt", "Thời gian", "Cược", "Kết quả", "Số dư"]
    shares: [0.1, 0.3, 0.15, 0.24, 0.21]
    sums: [2, 3, 4]
    rows: history.rows
    none: "Bạn chưa quay lượt nào"
    onEndReached: if (!history.request.underWay) history.askForMore()

    PastRounds { id: history; anchors.fill: parent; capacity: page.capacity }
    ListState { visible: !page.rows; isEmpty: true; request: history.request }
}
