pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Betting

// The dice of past rounds, the newest at the top, or how often each picture has come.
Item {
    id: results

    required property BauCua game
    readonly property ScrollList strip: strip
    property bool counting: false

    width: 176

    Surface {
        anchors { fill: parent; bottomMargin: Theme.touch + 8 }
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 2
        colors: [Theme.night, Theme.panelDark]
    }
    ScrollList {
        id: strip

        anchors { fill: parent; margins: 8; bottomMargin: Theme.touch + 16 }
        visible: !results.counting
        spacing: 6
        model: results.game.room.results
        delegate: Item {
            id: row

            required property int index
            required property var modelData

            width: ListView.view.width
            height: 62

            Surface {
                anchors.fill: parent
                radius: 16
                line: row.index ? Theme.clear : Theme.gold
                lineWidth: 4
                colors: [Theme.text, Theme.goldLight]
            }
            Row {
                anchors.centerIn: parent

                Repeater {
                    model: row.modelData

                    FacePicture {
                        required property int modelData

                        width: 50
                        height: 50
                        face: modelData
                    }
                }
            }
        }
    }
    Column {
        anchors { fill: strip; topMargin: 4 }
        visible: results.counting

        Repeater {
            model: 6

            Item {
                id: count

                required property int index

                width: 160
                height: 102

                Surface {
                    x: 2
                    width: 80
                    height: 80
                    radius: 18
                    colors: [Theme.text, Theme.goldLight]

                    FacePicture { anchors { fill: parent; margins: 5 } face: count.index }
                }
                Label {
                    x: 94
                    height: 80
                    text: results.game.records.counts[count.index] ?? 0
                    color: Theme.gold
                    fontSize: Theme.heading
                    weight: Font.ExtraBold
                }
            }
        }
    }
    Button {
        anchors.bottom: parent.bottom
        implicitWidth: parent.width
        text: results.counting ? "Kết quả" : "Thống kê"
        fontSize: 28
        face: Theme.quietFace
        onClicked: {
            results.counting = !results.counting
            if (results.counting)
                results.game.records.askCounts()
        }
    }
}
