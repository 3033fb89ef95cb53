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

        TakesSecondTap { anchors.fill: parent; touch.draggable: true }
    }
    component Choice: Button { implicitWidth: 188 }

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

            // Below those at the upper edge, beside the status in their middle.
            x: at.x - width / 2 + (fitsAbove ? 0 : at.x < bets.width / 2 ? -88 : 88)
            y: fitsAbove ? above : bets.height - at.y + 96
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

            Label { // between the clock and the way out
                anchors.horizontalCenter: parent.horizontalCenter
                y: 2
                width: 220
                height: 62
                text: "Cược biên với " + bets.rival
                fontSize: Theme.small
                fontSizeMode: Text.Fit
                wrapMode: Text.Wrap
                lineHeight: 0.85
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 62
                height: 44
                text: bets.amountText(slider.value)
                color: Theme.gold
                fontSize: Theme.heading
                weight: Font.ExtraBold
            }
            Slider { id: slider; x: Theme.gap; y: 92; width: parent.width - 2 * Theme.gap }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
                spacing: Theme.gap

                Choice { text: "CHẴN"; face: Theme.redFace; onClicked: bets.send(0) }
                Choice { text: "LẺ"; face: Theme.blueFace; onClicked: bets.send(1) }
            }
            IconButton {
                anchors { right: parent.right; top: parent.top; margins: -6 }
                icon: "close"
                face: Theme.redFace
                onClicked: bets.giveUp()
            }
        }
        Card {
            visible: bets.offer

            Label {
                x: Theme.gap
                y: 104
                width: parent.width - 2 * Theme.gap
                height: parent.height - 216
                text: bets.offer
                wrapMode: Text.Wrap
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
                spacing: Theme.gap

                Choice { text: "Từ chối"; face: Theme.quietFace; onClicked: bets.answer(false) }
                Choice { text: "Giữ " + bets.sideLeft; face: Theme.greenFace; onClicked: bets.answer(true) }
            }
        }
    }
}
