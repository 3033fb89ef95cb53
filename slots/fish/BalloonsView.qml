pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Slots

Balloons {
    id: balloons

    // After the last balloon its own prize comes first; who has opened all of them waits for nothing.
    readonly property bool tellsTotal: closesIn > 0 && (closesIn < 4 || count > 0)

    width: 1706
    height: 960
    z: 10
    total: total.value
    board: board
    choices: board
    balloon: balloon

    Backdrop { touch.draggable: true; source: "qrc:/Slots/fish/art/deep.svg" }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: Theme.padding

        Label {
            height: 76
            visible: balloons.mayPick
            text: "Chọn một cửa để thả bóng"
            color: Theme.goldLight
            weight: Font.ExtraBold
        }
        Label { height: 76; text: balloons.notice }
    }
    Picture { x: 283; y: 128; width: 1140; height: 812; source: "qrc:/Slots/fish/art/board.svg" }
    Element {
        id: board

        readonly property real column: width / 15
        readonly property real row: height / 18

        x: 313
        y: 170
        width: 1080
        height: 648

        Repeater {
            model: 120 // in pairs of rows, of seven and of eight

            Picture {
                required property int index
                readonly property int place: index - 15 * Math.floor(index / 15)
                readonly property bool isEven: place > 6

                x: ((isEven ? 2 * (place - 7) : 2 * place + 1) + 0.5) * board.column - width / 2
                y: (2 * Math.floor(index / 15) + (isEven ? 2 : 1) + 0.5) * board.row - height / 2
                width: 20
                height: 20
                source: "qrc:/Slots/fish/art/peg.svg"
            }
        }
        Repeater {
            model: 6

            ButtonElement {
                id: port

                required property int index

                x: (2 * index + 2.5) * board.column - width / 2
                y: -92
                width: 140
                height: 108
                enabled: balloons.mayPick
                opacity: enabled || balloons.port === index ? 1 : 0.5
                onClicked: balloons.pick(index)

                Picture {
                    anchors.centerIn: parent
                    width: 120
                    height: 108
                    scale: port.touch.pressed ? 0.92 : 1
                    source: "qrc:/Slots/fish/art/port.svg"
                }
            }
        }
        Picture {
            id: balloon

            width: 68
            height: 68
            source: "qrc:/Slots/fish/art/1.svg"
        }
        Repeater {
            model: 7

            Picture {
                id: exit

                required property int index

                x: (2 * index + 1.5) * board.column - width / 2
                y: board.height - 34
                width: 138
                height: 126
                source: "qrc:/Slots/fish/art/cup.svg"

                Label {
                    y: 44
                    width: parent.width
                    height: 60
                    text: balloons.prizes[exit.index] ?? ""
                    color: Theme.textOnGold
                    fontSize: 38
                    weight: Font.ExtraBold
                    fontSizeMode: Text.HorizontalFit
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
    SlotFigure { x: 16; y: 330; width: 250; caption: "Bóng còn lại"; text: balloons.count }
    SlotFigure {
        id: total

        x: 1440
        y: 330
        width: 250
        caption: balloons.trial ? "Thưởng thử" : "Tổng thưởng"
    }
    Button {
        x: 1440
        y: 470
        width: 250
        text: "Thả hết"
        face: Theme.quietFace
        enabled: balloons.mayTakeAll
        onClicked: balloons.takeAll()
    }
    Button {
        x: 1440
        y: 594
        width: 250
        visible: balloons.mayGiveUp
        text: "Thoát"
        face: Theme.redFace
        onClicked: balloons.giveUp()
    }
    Surface {
        anchors.centerIn: parent
        visible: !balloons.tellsTotal && balloons.prize !== ""
        width: 640
        height: 240
        radius: 40
        line: Theme.gold
        lineWidth: 6
        colors: [Theme.panel, Theme.night]

        Label {
            y: 16
            width: parent.width
            height: 70
            text: balloons.trial ? "TRÚNG THỬ" : "BẠN TRÚNG"
            fontSize: Theme.heading
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            y: 84
            width: parent.width
            height: 130
            text: balloons.prize
            color: Theme.gold
            fontSize: Theme.display
            weight: Font.ExtraBold
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
    }
    BonusEnd {
        anchors.centerIn: parent
        visible: balloons.tellsTotal
        bonus: balloons
        counted: total.text
    }
}
