import QtQuick
import Core
import Windows
import Betting

TablePage {
    id: page

    required property BetHistory history

    title: "Lịch sử đặt cược"
    rows: history.rows
    none: "Bạn chưa đặt cược phiên nào"
    onVisibleChanged: {
        if (visible)
            history.ask()
    }

    ListState { visible: !page.rows; isEmpty: true; request: page.history.request }
}
