pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

MatchSearchElement {
    id: history

    // Of a row, in parts of its width.
    readonly property var columns: [
        { title: "Ván", part: 0.14 }, { title: "Thời gian", part: 0.27 },
        { title: "Trò chơi", part: 0.18 }, { title: "Kết quả", part: 0.23, isSum: true },
        { title: "Số dư", part: 0.18, isSum: true }]

    readonly property int result: 3 // the column of what he won or lost

    component Texts: Row {
        id: row

        property var texts
        property bool isHead

        function colorOf(column: int, text: string): color {
            if (isHead)
                return Theme.textSoft
            if (column !== history.result || !/[1-9]/.test(text))
                return Theme.text
            return text.startsWith("-") ? Theme.redFace[0] : Theme.good
        }

        x: 12
        width: parent.width - 2 * x
        spacing: Theme.gap

        Repeater {
            model: row.texts

            Label {
                required property int index
                required property string modelData

                width: row.width * history.columns[index].part - Theme.gap
                height: row.height
                text: modelData
                color: row.colorOf(index, modelData)
                fontSize: 28
                fontSizeMode: Text.HorizontalFit
                horizontalAlignment: history.columns[index].isSum ? Text.AlignRight : Text.AlignLeft
                flatLines: 1
            }
        }
    }

    calendar: calendar

    Row {
        id: choice

        spacing: Theme.gap

        DayField { text: history.firstDay; onClicked: history.chooseFirstDay() }
        DayField {
            visible: history.daysBack > 0
            text: history.lastDay
            onClicked: history.chooseLastDay()
        }
        DropDown {
            width: 296
            options: history.games
            index: history.game
            onChosen: position => history.chooseGame(position)
        }
        IconButton {
            icon: "search"
            face: Theme.greenFace
            enabled: history.canSearch
            onClicked: history.search()
        }
    }
    Row {
        id: pages

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        visible: history.page > 1 || history.hasNext
        spacing: Theme.gap

        IconButton {
            icon: "arrow_left"
            everyTap: true
            enabled: history.page > 1
            onClicked: history.turnPage(false)
        }
        Label {
            width: 60
            height: parent.height
            text: history.page
            horizontalAlignment: Text.AlignHCenter
        }
        IconButton {
            icon: "arrow_right"
            everyTap: true
            enabled: history.hasNext
            onClicked: history.turnPage(true)
        }
    }
    Texts {
        id: titles

        anchors { top: choice.bottom; topMargin: Theme.gap / 2 }
        height: 52
        texts: history.columns.map(column => column.title)
        isHead: true
    }
    Rectangle {
        anchors { left: parent.left; right: parent.right; top: titles.bottom }
        height: 2
        color: Theme.panelLine
    }
    ScrollList {
        id: rows

        anchors { fill: parent; topMargin: titles.y + titles.height + 2 }
        anchors.bottomMargin: pages.visible ? pages.height : 0
        opacity: history.request.underWay ? Theme.outdated : 1
        model: history.rows
        delegate: Item {
            id: match

            required property int index
            required property var modelData

            width: ListView.view.width
            height: 64

            Rectangle {
                anchors.fill: parent
                visible: match.index & 1
                color: Theme.panelDark
                opacity: 0.5
            }
            Texts { height: parent.height; texts: match.modelData }
        }
    }
    ListState {
        anchors.fill: rows
        request: history.request
        isEmpty: !history.rows.length
        text: history.page > 1 ? "Không còn ván nào" : "Không có ván nào"
    }
    DatePicker { id: calendar }
}
