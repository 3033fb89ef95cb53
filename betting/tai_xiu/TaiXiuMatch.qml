pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Betting

// The dice of a past round.
Panel {
    id: card

    required property TaiXiuRecords records

    width: 720
    height: 440
    closable: true
    title: "Phiên " + records.match
    onCloseClicked: records.closeMatch()

    ListState {
        request: card.records.matchRequest
        isEmpty: !card.records.match
        text: "Không còn kết quả của phiên này"
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: Theme.gap

        Repeater {
            model: card.records.matchDice

            Picture {
                required property int modelData

                width: 150
                height: 150
                source: "qrc:/Betting/art/die_" + modelData + ".svg"
            }
        }
    }
    Label {
        id: result

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        height: 90
        text: card.records.matchResult
        color: Theme.gold
        fontSize: 72
        weight: Font.ExtraBold

        Pulse { item: result; running: card.visible && result.text }
    }
}
