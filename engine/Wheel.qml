pragma ComponentBehavior: Bound

import QtQuick
import Engine

// A column of numbers that is turned until the wanted one stands in the middle.
Item {
    id: wheel

    property alias caption: name.text
    property int first
    property int last
    readonly property int value: first + numbers.currentIndex
    readonly property int rowHeight: 84

    function turnTo(value: int) { numbers.currentIndex = value - first }

    width: 220
    height: name.height + 5 * rowHeight

    Label {
        id: name

        width: parent.width
        height: 56
        color: Theme.textSoft
        horizontalAlignment: Text.AlignHCenter
    }
    Well {
        anchors { fill: parent; topMargin: name.height }
    }
    Surface {
        anchors { left: parent.left; right: parent.right; verticalCenter: numbers.verticalCenter }
        height: wheel.rowHeight
        colors: Theme.goldFace.slice(0, 3)
    }
    ListView {
        id: numbers

        anchors { fill: parent; topMargin: name.height }
        clip: true
        model: wheel.last - wheel.first + 1
        snapMode: ListView.SnapToItem
        highlightRangeMode: ListView.StrictlyEnforceRange
        preferredHighlightBegin: 2 * wheel.rowHeight
        preferredHighlightEnd: 3 * wheel.rowHeight
        highlightMoveDuration: 200

        delegate: ButtonElement {
            id: number

            required property int index
            readonly property real distance: (y - numbers.contentY) / wheel.rowHeight - 2 // from the middle

            width: wheel.width
            height: wheel.rowHeight
            onClicked: numbers.currentIndex = index

            Label {
                anchors.fill: parent
                text: wheel.first + number.index
                // Also while it turns, what lies on the gold is dark.
                color: Math.abs(number.distance) < 0.5 ? Theme.textOnGold : Theme.textSoft
                fontSize: number.index === numbers.currentIndex ? Theme.heading : Theme.body
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
