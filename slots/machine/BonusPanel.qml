import QtQuick
import Engine
import Slots

// What surrounds the choices of a bonus: who picks when, what it has brought, and the ways out.
Item {
    id: frame

    required property SlotBonus bonus
    property bool tellsTotal: bonus.closesIn > 0
    property alias title: panel.title
    property alias total: total
    default property alias content: choices.data

    anchors.fill: parent

    Dimmer {}
    Panel {
        id: panel

        anchors { fill: parent; margins: 24 }

        Picture {
            anchors.centerIn: end
            visible: frame.tellsTotal && end.hasWon
            width: 380
            height: 260
            scale: 3.4
            source: "qrc:/Core/art/win_light.svg"
        }
        Surface {
            anchors.centerIn: notice
            visible: frame.tellsTotal && notice.text
            width: notice.implicitWidth + 2 * Theme.padding
            height: notice.height
            radius: height / 2
            colors: [Theme.panelDark]
        }
        Label {
            id: notice

            width: parent.width
            height: 56
            text: frame.bonus.notice
            color: Theme.goldLight
            fontSize: Theme.heading
            horizontalAlignment: Text.AlignHCenter
        }
        Item {
            id: choices

            y: 64
            width: parent.width
            height: 580
            opacity: !frame.tellsTotal ? 1 : end.hasWon ? 0.45 : 0.2
        }
        BonusEnd {
            id: end

            anchors.horizontalCenter: parent.horizontalCenter
            y: 108
            visible: frame.tellsTotal
            bonus: frame.bonus
            counted: total.text
        }
        Row {
            id: sums

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            opacity: frame.tellsTotal ? 0 : 1
            spacing: Theme.padding

            Label { height: Theme.touch; text: frame.bonus.trial ? "Thưởng thử:" : "Tổng thưởng:"; fontSize: Theme.heading }
            Label {
                id: total

                width: 280 // however much it counts, nothing beside it moves
                height: Theme.touch
                color: Theme.gold
                fontSize: 64
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
                horizontalAlignment: Text.AlignHCenter

                Well { z: -1; anchors { fill: parent; margins: -12; topMargin: 8; bottomMargin: 6 } }
            }
            Button {
                text: "Mở tất cả"
                face: Theme.quietFace
                enabled: frame.bonus.mayTakeAll
                onClicked: frame.bonus.takeAll()
            }
        }
        // Beside them: no other button may move away from below his finger.
        Button {
            anchors { left: sums.right; leftMargin: Theme.padding; bottom: parent.bottom }
            visible: frame.bonus.mayGiveUp
            text: "Thoát"
            face: Theme.redFace
            onClicked: frame.bonus.giveUp()
        }
    }
}
