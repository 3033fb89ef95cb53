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
        anchors { left: parent.left; right: parent.right }
        height: strip.height + 16
        radius: Theme.radius
        line: Theme.panelLine
        lineWidth: 2
        colors: [Theme.night, Theme.panelDark]
    }
    ScrollList {
        id: strip

        readonly property real stride: 62 + spacing // of the rows: only whole ones are seen

        x: 8
        y: 8
        width: parent.width - 16
        height: Math.floor((parent.height - Theme.touch - 24 + spacing) / stride) * stride - spacing
        visible: !results.counting
        spacing: 6
        model: results.game.dice?.opening ? results.game.room.results.slice(1) : results.game.room.results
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
                spacing: 6

                Repeater {
                    model: row.modelData

                    FacePicture {
                        required property int modelData

                        width: 44
                        height: 44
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
            model: [BauCuaRoom.Gourd, BauCuaRoom.Crab, BauCuaRoom.Shrimp, BauCuaRoom.Fish,
                    BauCuaRoom.Rooster, BauCuaRoom.Deer]

            Item {
                id: count

                required property int modelData

                width: 160
                height: 102

                Surface {
                    x: 2
                    width: 80
                    height: 80
                    radius: 18
                    colors: [Theme.text, Theme.goldLight]

                    FacePicture { anchors { fill: parent; margins: 5 } face: count.modelData }
                }
                Label {
                    x: 94
                    height: 80
                    text: results.game.records.counts[count.modelData] ?? "" // until it is known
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
