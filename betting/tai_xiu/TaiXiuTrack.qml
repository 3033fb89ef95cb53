pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Betting

// The last hundred rounds as two graphs, the newest at the left: above the sums, below the dice.
Item {
    id: track

    required property TaiXiuRecords records
    readonly property real stride: 86.6
    readonly property var lines: [[Theme.gold], [Theme.redFace[0], Theme.greenFace[0], Theme.networkBlue]]

    Label {
        height: 48
        text: track.records.newest
        color: Theme.textSoft
    }
    Label {
        anchors.right: parent.right
        height: 48
        text: track.records.newestDice
        color: Theme.gold
        fontSize: Theme.heading
        weight: Font.ExtraBold
    }
    Repeater {
        model: 2

        Surface {
            required property int index

            y: 58 + index * (height + 12)
            width: track.width
            height: (track.height - 70) / 2
            radius: Theme.radius
            line: Theme.panelLine
            lineWidth: 2
            colors: [Theme.panel, Theme.panelDark]
        }
    }
    ListView {
        id: rounds

        anchors { fill: parent; topMargin: 58; leftMargin: 16; rightMargin: 16 }
        orientation: ListView.Horizontal
        clip: true
        cacheBuffer: 200
        model: track.records.rounds
        delegate: Item {
            id: round

            required property int index
            required property var modelData

            z: -index // its lines begin below the points of the newer round
            width: track.stride
            height: rounds.height

            TrackPoint {
                round: round
                graph: 0
                value: round.modelData[0]
                share: (value - 3) / 15
                before: round.index ? (track.records.rounds[round.index - 1][0] - 3) / 15 : -1
                color: value > 10 ? Theme.redFace[1] : Theme.text
                lineColor: Theme.gold
            }
            Repeater {
                model: 3

                TrackPoint {
                    required property int index

                    round: round
                    graph: 1
                    value: round.modelData[index + 1]
                    share: (value - 1) / 5
                    before: round.index
                            ? (track.records.rounds[round.index - 1][index + 1] - 1) / 5 : -1
                    color: track.lines[1][index]
                    lineColor: color
                }
            }
        }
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
        readonly property real high: (track.height - 70) / 2

        function heightOf(part) { return high - 36 - part * (high - 72) }

        y: graph * (high + 12)
        width: track.stride
        height: high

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
        Surface {
            x: (track.stride - width) / 2
            y: point.heightOf(point.share) - height / 2
            z: 1
            width: point.graph ? 26 : 54
            height: width
            radius: width / 2
            line: Theme.night
            lineWidth: 2
            colors: [point.color]

            Label {
                anchors.fill: parent
                visible: !point.graph
                text: point.value
                color: point.value > 10 ? Theme.text : Theme.textOnGold
                fontSize: Theme.small
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
