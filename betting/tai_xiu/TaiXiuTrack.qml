pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Betting

// The last hundred rounds as two graphs, the newest at the left: above the sums, below the dice.
Item {
    id: track

    required property TaiXiuRecords records
    readonly property real stride: width / 16
    readonly property var dieColors: [Theme.redFace[0], Theme.greenFace[0], Theme.networkBlue]
    readonly property real gap: 52 // between the graphs, for the names of the dice
    readonly property real high: (height - 58 - gap) / 2 // of each graph

    Label {
        height: 48
        text: track.records.newest
        color: Theme.textSoft
    }
    Row {
        anchors.right: parent.right
        spacing: 12

        component Result: Label {
            height: 48
            color: Theme.gold
            fontSize: Theme.heading
            weight: Font.ExtraBold
        }

        Result { text: track.records.newestSide }
        Result { text: track.records.newestDice }
    }
    Repeater {
        model: 2

        Surface {
            required property int index

            y: 58 + index * (height + track.gap)
            width: track.width
            height: track.high
            radius: Theme.radius
            line: Theme.panelLine
            lineWidth: 2
            colors: [Theme.panel, Theme.panelDark]
        }
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 58 + track.high
        spacing: 2 * Theme.padding

        Repeater {
            model: track.dieColors

            Row {
                id: die

                required property int index
                required property color modelData

                spacing: 12

                Mark {
                    anchors.verticalCenter: parent.verticalCenter
                    width: 26
                    square: !die.index
                    colors: [die.modelData]
                }
                Label {
                    height: track.gap
                    text: "Viên " + (die.index + 1)
                    color: die.modelData
                    weight: Font.ExtraBold
                }
            }
        }
    }
    ListView {
        id: rounds

        anchors { fill: parent; topMargin: 58 }
        orientation: ListView.Horizontal
        snapMode: ListView.SnapToItem
        clip: true
        cacheBuffer: 200
        model: track.records.rounds
        delegate: Item {
            id: column

            required property int index
            required property var modelData

            z: -index // its lines begin below the points of the newer round
            width: track.stride
            height: rounds.height

            TrackPoint {
                round: column
                graph: 0
                value: column.modelData[0]
                share: (value - 3) / 15
                before: column.index ? (track.records.rounds[column.index - 1][0] - 3) / 15 : -1
                color: value > 10 ? Theme.redFace[1] : Theme.greenFace[1]
                lineColor: Theme.gold
            }
            Repeater {
                model: 3

                TrackPoint {
                    required property int index

                    round: column
                    graph: 1
                    value: column.modelData[index + 1]
                    share: (value - 1) / 5
                    before: column.index
                            ? (track.records.rounds[column.index - 1][index + 1] - 1) / 5 : -1
                    color: track.dieColors[index]
                    lineColor: color
                    square: !index
                }
            }
        }
    }

    ListState {
        visible: !track.records.rounds.length
        isEmpty: true
        request: track.records.roundsRequest
        text: "Chưa có phiên nào"
    }

    component Mark: Surface {
        property bool square // for the first die, whose colour some take for that of the second

        height: width
        radius: square ? 4 : width / 2
        line: Theme.night
        lineWidth: 2
    }

    // A value of a round, joined to that of the newer round before it.
    component TrackPoint: Item {
        id: point

        required property Item round
        required property int graph
        required property int value
        required property real share // of the graph's height
        required property real before // the same of the newer round; -1 for the first
        required property color color
        required property color lineColor
        property alias square: mark.square

        function heightOf(part) { return height - 36 - part * (height - 72) }

        y: graph * (height + track.gap)
        width: track.stride
        height: track.high

        Rectangle {
            readonly property real rise: point.heightOf(point.share) - point.heightOf(point.before)

            visible: point.before >= 0
            x: -track.stride / 2
            y: point.heightOf(point.before) - height / 2
            width: Math.sqrt(track.stride * track.stride + rise * rise)
            height: 5
            antialiasing: true
            color: point.lineColor
            opacity: 0.7
            transformOrigin: Item.Left
            rotation: Math.atan2(rise, track.stride) * 180 / Math.PI
        }
        Mark {
            id: mark

            x: (track.stride - width) / 2
            y: point.heightOf(point.share) - height / 2
            z: 1
            width: point.graph ? 26 : 54
            colors: [point.color]

            Label {
                anchors.fill: parent
                visible: !point.graph
                text: point.value
                color: point.value > 10 ? Theme.redFace[4] : Theme.greenFace[4]
                fontSize: Theme.small
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
