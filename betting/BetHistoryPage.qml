import QtQuick
import Windows
import Betting

TablePage {
    required property BetHistory history

    title: "Lịch sử đặt cược"
    rows: history.rows
    awaited: history.awaited
    none: "Bạn chưa đặt cược phiên nào."
    onVisibleChanged: {
        if (visible)
            history.ask()
    }
}
