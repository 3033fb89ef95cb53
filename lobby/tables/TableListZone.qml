pragma ComponentBehavior: Bound

import QtQuick
import Engine

// A felt table with the bets of a zone on it.
Item {
    id: zone

    required property int index
    required property var modelData

    signal chosen(int button)

    Plate {
        anchors { left: parent.left; right: parent.right; margins: 10 }
        anchors { verticalCenter: parent.verticalCenter; verticalCenterOffset: -6 }
        height: 315
        radius: 100

        Surface {
            anchors { fill: parent; margins: 20 }
            radius: 80
            line: Theme.night
            lineWidth: 3
            colors: [Theme.feltLight, Theme.felt]
        }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 30 }
            spacing: Theme.padding

            Label { height: name.height; text: "Mức cược"; fontSize: Theme.small }
            Label {
                id: name

                text: ["BÌNH DÂN", "CAO THỦ", "ĐẠI GIA", "HOÀNG GIA"][zone.index]
                      ?? "PHÒNG " + (zone.index + 1)
                color: Theme.goldLight
                weight: Font.ExtraBold
            }
            Row {
                visible: zone.modelData.some(bet => !bet.isOpen && bet.isTooHigh)
                spacing: 6

                Picture {
                    anchors.verticalCenter: parent.verticalCenter
                    width: 28
                    height: 28
                    source: "qrc:/Engine/art/icons/lock.svg"
                }
                Label { height: name.height; text: "Thiếu Gold"; fontSize: Theme.small }
            }
        }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            anchors.bottomMargin: 28

            Repeater {
                model: zone.modelData

                TableListBet {
                    zoneIndex: zone.index
                    onClicked: zone.chosen(modelData.button)
                }
            }
        }
    }
}
