pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Table
import Betting

XocDiaTable {
    id: table

    width: 1706
    height: 960
    felt: frame.felt
    seats: frame.seats
    plate: plate
    doors: doors
    sideBets: sideBets
    units: units

    readonly property int edge: 226 // the doors begin here
    readonly property int middle: 1254 // and are so wide

    TableFrame {
        id: frame

        table: table
        hasSuits: false // the dish stands there
        seats.seatSize: 0.86
        seats.ownerSpot: 3
        remarkAt: 697 // over the road
        watchingAt: 740
        waitingNotice.visible: false // the status tells it
        rules: "Người chơi thay phiên làm cái, ăn thua với cả bàn. Nhà cái xóc bốn đồng xu, "
               + "mỗi đồng một mặt đỏ, một mặt trắng.\n"
               + "• Chẵn: số mặt đỏ là 0, 2 hoặc 4. Lẻ: 1 hoặc 3.\n"
               + "• Có cả cửa ba đỏ, ba trắng, bốn đỏ và bốn trắng.\n"
               + "• Nhà cái có thể bán cửa chẵn hoặc lẻ. Bán chẵn thì trả lại cược bốn đỏ, bốn trắng; "
               + "bán lẻ thì trả lại cược ba đỏ, ba trắng. Người mua ăn thua thay nhà cái ở cửa đó; "
               + "không ai mua thì cược ở đó cũng được trả lại.\n"
               + "• Cược biên: cược tay đôi chẵn lẻ với một người chơi khác."
        spots: [
            { at: Qt.point(112, 108), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(112, 520), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(634, 864), side: -1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(853, 864), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(1072, 864), side: 1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(1594, 660), side: -1, fan: Qt.point(0, 0), room: 0 },
            { at: Qt.point(1594, 108), side: -1, fan: Qt.point(0, 0), room: 0 }
        ]
        overlay: [
            Surface {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 196
                visible: status.text
                width: Math.min(424, status.implicitWidth + 2 * Theme.gap)
                height: 46
                radius: 23
                colors: [Theme.night] // the shaken bowl rises behind it

                Label {
                    id: status

                    anchors { fill: parent; leftMargin: Theme.gap; rightMargin: Theme.gap }
                    text: table.status || frame.waitingNotice.text
                    color: Theme.goldLight
                    weight: Font.ExtraBold
                    fontSizeMode: Text.HorizontalFit
                    horizontalAlignment: Text.AlignHCenter
                }
            },
            ToggleGroup {
                id: units

                x: table.edge
                y: 776
                width: 560
                height: 176
                visible: table.can === XocDiaTable.Can.Bet

                Repeater {
                    model: 4

                    ToggleElement {
                        id: unit

                        required property int index

                        x: index * 140
                        width: 134
                        height: parent.height
                        checked: index === 0

                        Surface {
                            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
                            width: parent.width
                            height: unit.checked ? parent.height : 0
                            radius: Theme.radius
                            line: Theme.gold
                            lineWidth: 4
                            colors: [Theme.panel, Theme.night]
                            visible: unit.checked
                        }
                        Picture {
                            anchors.horizontalCenter: parent.horizontalCenter
                            y: unit.checked ? 6 : 14
                            width: 116
                            height: 116
                            source: `qrc:/Table/art/chips/chip_${unit.index}.svg`
                        }
                        Label {
                            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 6 }
                            height: 44
                            text: table.chipTexts[unit.index]
                            color: unit.checked ? Theme.gold : Theme.text
                            weight: Font.ExtraBold
                            fontSizeMode: Text.HorizontalFit
                            horizontalAlignment: Text.AlignHCenter
                        }
                    }
                }
            },
            Row {
                x: 796
                y: 810
                visible: table.can === XocDiaTable.Can.Bet
                spacing: 8

                Button {
                    enabled: table.bets.canTakeBack
                    text: "Rút cược"
                    face: Theme.quietFace
                    onClicked: table.bets.takeBack()
                }
                Button {
                    enabled: table.bets.canRepeat
                    text: "Cược lại"
                    stakes: true
                    face: Theme.greenFace
                    onClicked: table.bets.repeatLast()
                }
                Button {
                    enabled: table.bets.canDouble
                    text: "Gấp đôi"
                    stakes: true
                    onClicked: table.bets.doubleAll()
                }
            },
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 810
                visible: table.can === XocDiaTable.Can.Sell || table.can === XocDiaTable.Can.WaitToSell
                enabled: table.can === XocDiaTable.Can.Sell && !table.moving
                spacing: Theme.gap

                MoveButton { text: "Bán chẵn"; face: Theme.redFace; onClicked: table.sellGate(0) }
                MoveButton { text: "Bán lẻ"; face: Theme.blueFace; onClicked: table.sellGate(1) }
                MoveButton { text: "Không bán"; face: Theme.quietFace; onClicked: table.sellGate(-1) }
            },
            MoveButton {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 810
                visible: table.can === XocDiaTable.Can.Buy && doors.sold >= 0
                enabled: !table.moving
                text: `Mua cửa ${doors.sold === 0 ? "chẵn" : "lẻ"} (tạm giữ ${doors.soldSum})`
                face: Theme.greenFace
                onClicked: table.buyGate()
            },
            Row { // beside what says that he watches
                x: 896
                y: 890
                visible: table.watches
                spacing: Theme.gap

                Picture { width: 56; height: 56; source: "qrc:/Engine/art/coin.svg" }
                Label {
                    height: 56
                    text: MoneyManager.shownChips
                    color: Theme.gold
                    fontSize: Theme.heading
                    weight: Font.ExtraBold
                }
            },
            SideBets {
                id: sideBets

                anchors.fill: parent
                seats: frame.seats
                spots: frame.spots
                room: Qt.rect(640, 196, 426, 300)
            },
            Badge {
                readonly property bool isOnCard: sideBets.rival || sideBets.offer

                x: sideBets.offer ? sideBets.room.x + 14
                   : sideBets.rival ? sideBets.room.x + 236 : 972 // before the way out
                y: sideBets.offer ? sideBets.room.y + 14 : sideBets.rival ? sideBets.room.y + 22 : 242
                visible: table.clock
                text: table.clock
                width: 84
                height: isOnCard ? 42 : 54
                fontSize: Theme.heading
            }
        ]

        BetDoors {
            id: doors

            x: table.edge
            y: 200
            width: table.middle
            height: 498
            chips: frame.chips
            enabled: table.can === XocDiaTable.Can.Bet
            onPicked: door => table.layChip(door)
        }
        XocDiaRoad {
            x: table.edge
            y: 706
            width: table.middle
            height: 58
            table: table
        }
        CoinPlate { id: plate; anchor: Qt.point(0, 0); place: Qt.point(853, 590) }
    }
}
