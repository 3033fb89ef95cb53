pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Betting

SideBetsElement {
    id: bets

    required property var spots // of the table
    property rect room // for its panels

    slider: slider

    component Card: Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 4
        colors: [Theme.panel, Theme.night]

        Element { anchors.fill: parent; touch.draggable: true }
    }
    component Choice: Button { implicitWidth: 188 }
    component OfferLine: Label {
        width: parent.width
        height: 42
        fontSizeMode: Text.HorizontalFit
        smallest: Theme.smallest
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }

    Repeater {
        model: bets.rivals

        ButtonElement {
            id: challenge

            required property int modelData
            readonly property point at: bets.spots[modelData].at // the player
            readonly property bool isAtEdge: at.x + 22 + width > bets.width - Theme.gap

            objectName: "challenge" + modelData
            x: isAtEdge ? at.x - 22 - width : at.x + 22
            y: bets.height - at.y - 62
            width: 88
            height: 88
            scale: touch.pressed ? 0.9 : 1
            onClicked: bets.choose(modelData)

            Surface {
                anchors { fill: parent; margins: 8 }
                radius: width / 2
                line: Theme.gold
                lineWidth: 3
                colors: [Theme.panel, Theme.night]
            }
            Picture {
                anchors.centerIn: parent
                width: 52
                height: 52
                source: "qrc:/Betting/xoc_dia/art/side_bet.svg"
            }
        }
    }
    Repeater {
        model: bets.agreements

        Surface {
            id: agreement

            required property var modelData // a spot and a text
            readonly property point at: bets.spots[modelData[0]].at
            readonly property real above: bets.height - at.y - 96 - height
            readonly property bool fitsAbove: above > Theme.touch

            // Beside those at the upper edge, so that the doors stay free.
            x: fitsAbove ? at.x - width / 2 : at.x < bets.width / 2 ? at.x - 100 - width : at.x + 100
            y: fitsAbove ? above : bets.height - at.y + 96 - height
            z: 1
            width: 208
            height: text.implicitHeight + 12
            radius: 18
            line: Theme.gold
            lineWidth: 3
            colors: [Theme.panel, Theme.night]

            Label {
                id: text

                anchors { fill: parent; leftMargin: 8; rightMargin: 8 }
                text: agreement.modelData[1]
                fontSize: Theme.small
                fontSizeMode: Text.HorizontalFit
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
    Item {
        x: bets.room.x
        y: bets.room.y
        width: bets.room.width
        height: bets.room.height

        Card {
            visible: bets.rival

            Label {
                x: 20
                y: 4
                width: 206 // up to the clock
                height: 40
                text: "Cược với " + bets.rival
                flatLines: 1
                fontSizeMode: Text.HorizontalFit
                smallest: Theme.smallest
                weight: Font.ExtraBold
            }
            Label {
                x: 20
                y: 40
                width: 206
                height: 46
                text: bets.amountText(slider.value)
                color: Theme.gold
                fontSize: Theme.heading
                fontSizeMode: Text.HorizontalFit
                weight: Font.ExtraBold
            }
            IconButton {
                anchors { right: parent.right; top: parent.top; margins: -6 }
                icon: "close"
                face: Theme.redFace
                onClicked: bets.giveUp()
            }
            Slider { id: slider; x: Theme.gap; y: 92; width: parent.width - 2 * Theme.gap; height: 84 }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
                spacing: Theme.gap

                // Who misses the slider stakes nothing.
                Choice { height: 90; text: "CHẴN"; face: Theme.redFace; stakes: true; onClicked: bets.send(0) }
                Choice { height: 90; text: "LẺ"; face: Theme.blueFace; stakes: true; onClicked: bets.send(1) }
            }
        }
        Card {
            visible: bets.offer

            Column {
                x: Theme.gap
                y: 90
                width: parent.width - 2 * Theme.gap

                OfferLine { text: bets.challenger; flatLines: 1 }
                OfferLine { text: bets.offer }
            }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
                spacing: Theme.gap

                Choice { text: "Từ chối"; face: Theme.quietFace; everyTap: true; onClicked: bets.answer(false) }
                Choice {
                    text: "Bắt " + bets.sideLeft
                    face: Theme.greenFace
                    everyTap: true
                    stakes: true
                    onClicked: bets.answer(true)
                }
            }
        }
    }
}
