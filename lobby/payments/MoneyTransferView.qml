import QtQuick
import Engine
import Lobby

MoneyTransfer {
    id: transfer

    anchors.fill: parent
    recipient: recipient
    amount: amount
    search: search

    ServiceFrame {
        panel: transfer
        title: "Chuyển Gold"

        SlidingPart {
            width: parent.width
            height: parent.height
            away: Qt.point(1500, 0)

            Plate {
                id: order

                anchors { left: parent.left; top: parent.top; bottom: parent.bottom }
                width: 900

                Column {
                    anchors { left: parent.left; right: parent.right; top: parent.top; margins: 40 }
                    spacing: Theme.gap

                    Label { text: "Người nhận"; color: Theme.textSoft }
                    Item {
                        width: parent.width
                        height: Theme.touch

                        InputField {
                            id: recipient

                            anchors { left: parent.left; right: find.left; rightMargin: Theme.gap }
                            placeholder: "Tên tài khoản"
                            keyboard: Qt.ImhNoAutoUppercase | Qt.ImhNoPredictiveText
                            next: amount
                        }
                        IconButton {
                            id: find

                            anchors { right: parent.right; rightMargin: -14 } // its face ends with the others
                            icon: "friend"
                            onClicked: search.begin()
                        }
                    }
                    Label { text: "Số Gold"; color: Theme.textSoft }
                    Item {
                        width: parent.width
                        height: Theme.touch

                        InputField {
                            id: amount

                            width: 380
                            placeholder: "Từ 1 Gold"
                            keyboard: Qt.ImhDigitsOnly
                            maxLength: 19
                        }
                        Label {
                            readonly property string gold: transfer.grouped(amount.text)

                            anchors { left: amount.right; right: parent.right; leftMargin: Theme.padding }
                            height: parent.height
                            visible: amount.text
                            text: gold ? gold + " Gold" : "Số không hợp lệ"
                            color: gold ? Theme.gold : Theme.redFace[0]
                            fontSize: Theme.heading
                            weight: Font.ExtraBold
                            fontSizeMode: Text.HorizontalFit
                        }
                    }
                    Label {
                        width: parent.width
                        text: "Gold được chuyển ngay, không hỏi lại. Hãy xem kỹ tên người nhận và số Gold."
                        color: Theme.textSoft
                        fontSize: Theme.small
                        wrapMode: Text.Wrap
                    }
                    Button {
                        width: parent.width
                        enabled: recipient.text && transfer.grouped(amount.text)
                                 && !transfer.payment.underWay
                        text: transfer.payment.underWay ? "Đang chuyển…" : "Chuyển"
                        stakes: true
                        onClicked: transfer.transfer()
                    }
                }
            }
            Plate {
                anchors { left: order.right; right: parent.right; leftMargin: Theme.padding }
                anchors { top: parent.top; bottom: parent.bottom }

                PlayerSearch {
                    id: search

                    anchors { fill: parent; margins: Theme.padding }
                    paged: true
                    most: 6
                }
            }
        }
    }
}
