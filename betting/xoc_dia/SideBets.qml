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

    Repeater {
        model: bets.rivals

        IconButton {
            required property int modelData

            x: bets.spots[modelData].at.x + 22
            y: bets.height - bets.spots[modelData].at.y - 62
            icon: "transfer"
            face: Theme.goldFace
            scale: 0.8
            onClicked: bets.choose(modelData)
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
                x: Theme.gap
                width: parent.width - 2 * Theme.gap
                height: 50
                text: "Cược biên với " + bets.rival
                fontSize: Theme.small
                fontSizeMode: Text.HorizontalFit
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 46
                height: 50
                text: bets.amountText(slider.value)
                color: Theme.gold
                fontSize: Theme.heading
                weight: Font.ExtraBold
            }
            Slider { id: slider; x: Theme.gap; y: 84; width: parent.width - 2 * Theme.gap }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
                spacing: Theme.gap

                Choice { text: "CHẴN"; face: Theme.redFace; onClicked: bets.send(0) }
                Choice { text: "LẺ"; face: Theme.blueFace; onClicked: bets.send(1) }
            }
        }
        Card {
            visible: bets.offer

            Label {
                x: Theme.gap
                y: 98
                width: parent.width - 2 * Theme.gap
                height: parent.height - 210
                text: bets.offer
                wrapMode: Text.Wrap
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom; bottomMargin: 4 }
                spacing: Theme.gap

                Choice { text: "Từ chối"; face: Theme.quietFace; onClicked: bets.answer(false) }
                Choice { text: "Nhận"; face: Theme.greenFace; onClicked: bets.answer(true) }
            }
        }
    }
}
