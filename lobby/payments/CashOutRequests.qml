pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

CashOutRequestsElement {
    id: requests

    TextTable {
        anchors.fill: parent
        rows: requests.rows
        none: "Bạn chưa đổi thưởng lần nào"
        delegate: TextRow {
            id: row

            required property int index
            required property var modelData
            readonly property bool isJustCancelled: requests.cancelled.includes(modelData.id)
            readonly property bool isBeingCancelled:
                requests.payment.underWay && requests.cancelling === modelData.id

            texts: [index + 1, modelData.title, isJustCancelled ? "Đã hủy" : modelData.status,
                    modelData.detail]
            shares: [0.08, 0.34, 0.3, 0.28]

            Item {
                width: 220
                height: Theme.touch

                Button {
                    width: parent.width
                    visible: !row.isJustCancelled && !row.isBeingCancelled && !row.modelData.isCancelled
                    enabled: row.modelData.isDone || !requests.payment.underWay
                    text: row.modelData.isDone ? "XEM" : "HỦY"
                    face: row.modelData.isDone ? Theme.greenFace : Theme.redFace
                    onClicked: row.modelData.isDone ? requests.showResult(row.index)
                                                    : requests.askToCancel(row.index)
                }
                Spinner { anchors.centerIn: parent; visible: row.isBeingCancelled; scale: 0.7 }
            }
        }
    }
}
