pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Betting

// The keys for a stake, over the plate while bets are taken.
Element {
    id: keys

    required property StakePad pad
    readonly property var chips: [1000, 5000, 10000, 50000, 100000, 500000, 1000000, 5000000]

    signal sent

    visible: pad.side >= 0
    z: 30
    width: 568
    height: 586
    touch.draggable: true

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 4
        colors: [Theme.panel, Theme.night]
    }
    Label {
        x: 24
        height: 76
        text: keys.pad.side === TaiXiuRoom.Tai ? "Đặt TÀI" : "Đặt XỈU"
        color: Theme.gold
        fontSize: Theme.heading
        weight: Font.ExtraBold
    }
    Label {
        anchors { right: parent.right; rightMargin: 24 }
        height: 76
        text: TaiXiuRoom.countdown
        color: TaiXiuRoom.urgency === 2 ? Theme.redFace[0] : Theme.text
        fontSize: Theme.heading
        weight: Font.ExtraBold
    }
    Grid {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 84
        visible: keys.pad.hasChips
        columns: 4
        spacing: 6

        Repeater {
            model: keys.chips

            ButtonElement {
                id: chip

                required property int modelData

                width: 130
                height: 176
                scale: touch.pressed ? 0.92 : 1
                everyTap: true
                onClicked: keys.pad.lay(modelData)

                SumChip {
                    anchors.horizontalCenter: parent.horizontalCenter
                    y: 8
                    width: 116
                    height: 116
                    sum: chip.modelData
                }
                Label {
                    anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
                    height: 52
                    text: chip.modelData < 1000000 ? chip.modelData / 1000 + "K"
                                                   : chip.modelData / 1000000 + "M"
                    fontSize: Theme.heading
                    weight: Font.ExtraBold
                }
            }
        }
    }
    Grid {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 84
        visible: !keys.pad.hasChips
        columns: 4
        spacing: 6

        Repeater {
            model: ["1", "2", "3", "Xóa", "4", "5", "6", "0", "7", "8", "9", "000"]

            Button {
                required property string modelData

                implicitWidth: 130
                implicitHeight: 116
                text: modelData
                fontSize: Theme.title
                face: Theme.quietFace
                everyTap: true
                onClicked: {
                    if (modelData === "Xóa")
                        keys.pad.removeDigit()
                    else if (modelData === "000")
                        keys.pad.addThousand()
                    else
                        keys.pad.addDigit(parseInt(modelData))
                }
            }
        }
    }
    Row {
        anchors { left: parent.left; bottom: parent.bottom; leftMargin: 12; bottomMargin: 14 }
        spacing: 8

        Button {
            implicitWidth: 128
            text: "Hủy"
            face: Theme.redFace
            onClicked: keys.pad.close()
        }
        Button {
            implicitWidth: 172
            text: keys.pad.hasChips ? "Số khác" : "Chip"
            face: Theme.quietFace
            onClicked: keys.pad.showChips(!keys.pad.hasChips)
        }
    }
    Button { // apart from the others, for it stakes at once
        anchors { right: parent.right; bottom: parent.bottom; rightMargin: 12; bottomMargin: 14 }
        implicitWidth: 206
        enabled: keys.pad.filled
        text: "Đặt"
        stakes: true
        face: Theme.greenFace
        onClicked: keys.sent()
    }
}
