import QtQuick
import Engine
import Slots

// What surrounds the choices of a bonus: who picks when, what it has brought, and the ways out.
Item {
    id: frame

    required property SlotBonus bonus
    property alias title: panel.title
    property alias total: total
    default property alias content: choices.data

    anchors.fill: parent

    Dimmer {}
    Panel {
        id: panel

        anchors { fill: parent; margins: 24 }

        Label {
            width: parent.width
            height: 56
            text: frame.bonus.notice
            color: Theme.goldLight
            fontSize: Theme.heading
            horizontalAlignment: Text.AlignHCenter
        }
        Item { id: choices; y: 64; width: parent.width; height: 580 }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.padding

            Button {
                text: "Mở tất cả"
                face: Theme.quietFace
                enabled: frame.bonus.mayTakeAll
                onClicked: frame.bonus.takeAll()
            }
            Label { height: Theme.touch; text: "Tổng thưởng:"; fontSize: Theme.heading }
            Label {
                id: total

                height: Theme.touch
                color: Theme.gold
                fontSize: 64
                weight: Font.ExtraBold
            }
            Button {
                visible: frame.bonus.mayGiveUp
                text: "Rời khỏi"
                face: Theme.redFace
                onClicked: frame.bonus.giveUp()
            }
        }
    }
}
