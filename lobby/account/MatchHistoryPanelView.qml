import QtQuick
import Engine
import Lobby

MatchHistoryPanel {
    id: panel

    anchors.fill: parent
    matches: matches

    ServiceFrame {
        panel: panel
        title: "Lịch sử chơi"

        Plate { anchors.fill: parent }
        MatchSearch {
            id: matches

            anchors { fill: parent; margins: Theme.padding }
            pause: 5
        }
    }
}
