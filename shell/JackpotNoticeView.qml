import QtQuick
import Engine
import Shell

JackpotNotice {
    anchors.fill: parent
    enabled: false // touches go through
    highlight: Theme.gold
    spot: spot
    banner: banner
    room: room
    notice: notice

    Element {
        id: spot

        Element {
            id: banner

            visible: false
            anchor: Qt.point(0, 1)
            pivot: Qt.point(0, 1)
            place: Qt.point(0, 100)
            width: parent.width
            height: 84

            Surface {
                anchors.fill: parent
                radius: Theme.radius - 4
                line: Theme.gold
                lineWidth: 3
                colors: [Theme.panel, Theme.panelDark]
            }
            Element {
                id: room

                anchors { fill: parent; leftMargin: 14; rightMargin: 14 }
                clip: true

                Label {
                    id: notice

                    anchor: Qt.point(0, 0.5)
                    pivot: Qt.point(0, 0.5)
                    place: Qt.point(0, 0)
                    fontSize: Theme.small
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
}
