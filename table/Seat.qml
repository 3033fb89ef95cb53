pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Table

SeatElement {
    id: seat

    property int side: 1
    // To the right and down: from the middle of the seat to that of his bet, and from where his open
    // cards usually begin.
    property point betAt
    property point cardsBy
    property string back // of his cards
    property real backWidth
    property real resultWidth: width // of the plate that tells his result
    required property Item ground // below the cards

    signal pressed

    readonly property real smallText: Theme.small / scale // as small as it may look
    readonly property bool showsResult: seat.result || amount.visible
    // Until then the plate says what he has done in place of his name.
    readonly property bool showsNote: seat.note && !seat.showsResult
    readonly property bool isGreat: seat.won && seat.showsResult // it takes the whole plate
    readonly property bool isAwaited: seat.inTurn && !seat.ready
    readonly property color noteColor:
        seat.luck > 0 ? Theme.gold : seat.luck < 0 ? Theme.redFace[0] : Theme.text
    readonly property var clockFace:
        seat.turnLeft > 0.5 ? Theme.greenFace : seat.turnLeft > 0.25 ? Theme.goldFace : Theme.redFace

    anchor: Qt.point(0, 0)
    z: seat.said ? 1 : 0 // his bubble reaches over his neighbour
    width: 212
    height: 216
    avatar: avatar
    name: name
    balance: balance
    amount: amount
    stack: stack
    bet: bet
    openCards: openCards
    purse: purse

    Picture {
        parent: seat.ground
        x: seat.x + (seat.width - width) / 2
        y: seat.y + avatar.y + (avatar.height - height) / 2
        visible: seat.isGreat || seat.isAwaited
        opacity: seat.opacity
        width: 320
        height: 320
        source: "qrc:/Table/art/seat_light.svg"
    }
    Element {
        id: stack

        x: seat.side > 0 ? parent.width + 8 : -8 - width
        y: 28
        width: 80
        height: 112

        Item {
            anchors.fill: parent
            visible: seat.cards > 0

            Repeater {
                model: 3

                Picture {
                    required property int index

                    anchors.centerIn: parent
                    width: seat.backWidth
                    height: parent.height
                    rotation: 7 * (index - 1)
                    source: seat.back
                }
            }
            Surface {
                anchors.centerIn: parent
                width: 68
                height: 68
                radius: 34
                line: Theme.gold
                lineWidth: 3
                colors: [Theme.panelDark]

                Label {
                    anchors.fill: parent
                    text: seat.cards
                    fontSize: Theme.heading
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
    Element {
        id: openCards

        anchors.verticalCenter: stack.verticalCenter
        anchors.verticalCenterOffset: seat.cardsBy.y
        x: (seat.side > 0 ? parent.width + 20 : -20 - width) + seat.cardsBy.x
        width: 160 * seat.cardSize / seat.scale // a card's
        height: 168
    }
    ButtonElement {
        anchors.fill: parent
        visible: seat.taken || seat.free
        onClicked: seat.pressed()
    }
    Avatar {
        id: avatar

        anchors.horizontalCenter: parent.horizontalCenter
        y: 8
        width: 116
        height: 116
        visible: seat.kept
    }
    Surface {
        anchors.fill: avatar
        visible: !seat.kept && seat.free
        radius: width / 2
        line: Theme.gloss
        lineWidth: 3
        colors: [Theme.panelDark]

        Picture {
            anchors.centerIn: parent
            width: 64
            height: 64
            opacity: 0.7
            source: "qrc:/Engine/art/icons/plus.svg"
        }
    }
    Picture {
        anchors.centerIn: avatar
        visible: seat.isAwaited
        width: 150
        height: 150
        fill: Picture.Ring
        filled: seat.turnLeft
        tint: seat.clockFace[1]
        source: "qrc:/Table/art/turn_ring.svg"
    }
    Surface {
        id: plate

        readonly property real room: width - 16

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        anchors.bottomMargin: seat.isGreat ? -8 : 0
        visible: seat.kept
        width: seat.showsResult ? seat.resultWidth : parent.width
        height: seat.isGreat ? 102 : 82
        radius: 20
        line: seat.isGreat || seat.isAwaited ? Theme.gold : Theme.panelLine
        lineWidth: seat.isGreat || seat.isAwaited ? 4 : 2
        colors: [Theme.panel, Theme.panelDark]

        Label {
            id: name

            visible: !seat.showsNote && !seat.showsResult
            x: 8
            width: plate.room
            height: 42
            fontSize: seat.smallText
            fontSizeMode: Text.HorizontalFit
            flatLines: 1
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: balance

            visible: !seat.isGreat && (!seat.showsNote || !seat.note.includes("\n"))
            anchors.bottom: parent.bottom
            width: parent.width
            height: 42
            fontSize: seat.smallText
            fontSizeMode: Text.HorizontalFit
            color: Theme.gold
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            visible: seat.showsNote
            x: 8
            width: plate.room
            height: balance.visible ? 42 : parent.height
            text: seat.note
            color: seat.noteColor
            fontSize: seat.smallText
            weight: Font.ExtraBold
            fontSizeMode: Text.Fit
            horizontalAlignment: Text.AlignHCenter
        }
        // Of a loser, word and sum share the line of his name, at one size while the sum counts.
        TextMetrics {
            id: lineOfLoser

            text: `${seat.result} ${seat.wholeAmount}`.trim()
            font { family: Theme.family; weight: Font.ExtraBold; pixelSize: Math.round(seat.smallText) }
        }
        Item {
            id: result

            readonly property real fits: (plate.room - Theme.gap) / lineOfLoser.advanceWidth
            readonly property real shrinks: Math.max(Theme.smallest / Theme.small, Math.min(1, fits))

            visible: seat.showsResult
            anchors.horizontalCenter: parent.horizontalCenter
            width: seat.isGreat ? plate.room : Math.ceil(lineOfLoser.advanceWidth * shrinks)
            height: seat.isGreat ? parent.height : 42

            Label {
                id: word

                readonly property bool isOverSum: seat.isGreat && amount.visible
                // It beats, but not over the frame.
                readonly property real swollen: Math.max(1, Math.min(1.2, parent.width / implicitWidth))

                y: isOverSum ? 6 : 0
                width: seat.isGreat || !amount.visible ? parent.width : implicitWidth
                height: isOverSum ? 44 : parent.height
                transformOrigin: isOverSum ? Item.Top : Item.Center // its marks stay off the frame
                text: seat.result
                color: seat.won ? Theme.gold : Theme.textSoft
                fontSize: seat.isGreat ? seat.smallText : seat.smallText * result.shrinks
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
                smallest: Theme.smallest
                horizontalAlignment: Text.AlignHCenter

                SequentialAnimation on scale {
                    running: seat.isGreat
                    loops: Animation.Infinite
                    alwaysRunToEnd: true

                    NumberAnimation { from: 1; to: word.swollen; duration: 400; easing.type: Easing.InOutSine }
                    NumberAnimation { from: word.swollen; to: 1; duration: 400; easing.type: Easing.InOutSine }
                }
            }
            Label {
                id: amount

                anchors { right: parent.right; bottom: parent.bottom }
                width: seat.isGreat ? parent.width : implicitWidth
                height: seat.isGreat && seat.result ? 54 : parent.height
                visible: false
                color: text.startsWith("-") ? Theme.redFace[0]
                       : Number(text) === 0 ? Theme.textSoft : Theme.good
                fontSize: seat.isGreat ? sumOfWinner.size : seat.smallText * result.shrinks
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
            TextMetrics {
                id: sumOfWinner

                readonly property real most: (seat.scale < 1 ? 33 : 37) / seat.scale
                readonly property real size: Math.min(most, most * (plate.room - Theme.gap) / advanceWidth)

                text: seat.wholeAmount
                font { family: Theme.family; weight: Font.ExtraBold; pixelSize: Math.round(most) }
            }
        }
    }
    Element {
        id: purse

        x: (seat.side > 0 ? 194 : 18) - width / 2
        y: 96 - height / 2
        width: 2
        height: 2
    }
    HandWorth { parent: seat.parent; seat: seat; isGreat: seat.isGreat }
    Surface {
        anchors { right: avatar.left; bottom: avatar.bottom; rightMargin: -16; bottomMargin: 6 }
        visible: seat.marker && !seat.showsResult
        width: 56
        height: 56
        radius: 28
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.text]

        Label {
            anchors.fill: parent
            text: seat.marker
            color: Theme.textOnGold
            fontSize: Theme.small
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Picture {
        anchors { right: avatar.left; top: avatar.top; rightMargin: -36; topMargin: -8 }
        visible: seat.taken && seat.owner
        width: 52
        height: 52
        source: "qrc:/Table/art/owner.svg"
    }
    Badge {
        anchors { horizontalCenter: avatar.right; top: avatar.top }
        visible: seat.isAwaited && seat.secondsLeft
        text: seat.secondsLeft
        face: seat.clockFace
    }
    ChipPile {
        id: bet

        x: (seat.width - width) / 2 + seat.betAt.x
        y: (seat.height - height) / 2 + seat.betAt.y
        textSize: seat.smallText
    }
    Picture {
        id: emoticon

        anchors.centerIn: avatar
        visible: false
        width: 130
        height: 130
        source: seat.emoticon

        SequentialAnimation {
            objectName: "Emoticon"

            PropertyAction { target: emoticon; property: "visible"; value: true }
            NumberAnimation {
                target: emoticon; property: "scale"
                from: 1; to: 1.2; duration: 4000; easing.type: Easing.OutBounce
            }
            PropertyAction { target: emoticon; property: "visible"; value: false }
        }
    }
    SeatSpeech { seat: seat; side: seat.side; avatar: avatar }
}
