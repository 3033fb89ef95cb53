import QtQuick
import Engine
import Core
import Cards

BestHandElement {
    id: event

    anchors.fill: parent
    button: button
    panel: panel
    hand: hand
    rules: rules.label

    Corners {
        IconButton {
            id: button

            anchor: Qt.point(1, 1)
            place: Qt.point(-66, -162) // below the settings, beside nobody's cards
            icon: "trophy"
            face: Theme.goldFace
            UIDrag.carries: button
            onClicked: event.open()
        }
    }
    PopUp {
        id: panel

        closable: true
        cardWidth: 1100
        cardHeight: Math.min(height - 80, Math.max(420, hand.height + Theme.gap + rules.implicitHeight + 150))
        title: "Bài đẹp trong ngày"

        Label {
            id: hand

            width: parent.width
            height: 120
            color: Theme.gold
            fontSize: Theme.heading
            weight: Font.ExtraBold
            wrapMode: Text.Wrap
            maximumLineCount: 2
            elide: Text.ElideRight
            horizontalAlignment: Text.AlignHCenter
        }
        ScrollText {
            id: rules

            anchors { fill: parent; topMargin: hand.height + Theme.gap }
            label.horizontalAlignment: Text.AlignHCenter
            label.verticalAlignment: Text.AlignTop
        }
    }
}
