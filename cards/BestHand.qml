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
    rules: rules

    IconButton {
        id: button

        x: 1586 // below the settings, beside nobody's cards
        y: 108
        icon: "trophy"
        face: Theme.goldFace
        UIDrag.carries: button
        onClicked: event.open()
    }
    PopUp {
        id: panel

        closable: true
        cardWidth: 1100
        cardHeight: Math.max(420, texts.height + 150)
        title: "Bài đẹp trong ngày"

        Column {
            id: texts

            width: parent.width
            spacing: Theme.gap

            Label {
                id: hand

                width: parent.width
                height: 120
                color: Theme.gold
                fontSize: Theme.heading
                weight: Font.ExtraBold
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                id: rules

                width: parent.width
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
