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
        cardHeight: Math.min(height - 80, Math.max(420, texts.height + 150))
        title: "Bài đẹp trong ngày"

        Flickable {
            id: page

            anchors.fill: parent
            clip: true
            interactive: contentHeight > height
            contentHeight: texts.height
            onVisibleChanged: contentY = 0

            Column {
                id: texts

                width: page.width
                spacing: Theme.gap

                Label {
                    id: hand

                    width: parent.width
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
        Spinner { anchors.centerIn: parent; visible: !hand.text }
        CutEdges { view: page; rows: texts }
        ScrollMark { view: page; shown: page.interactive }
    }
}
