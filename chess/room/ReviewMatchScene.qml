pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby
import Chess

PastChessMatches {
    id: matches

    width: 1706
    height: 960
    calendar: calendar

    WindowFill {
        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
        Rectangle { anchors.fill: parent; color: Theme.dim }

        Item {
            anchors.horizontalCenter: parent.horizontalCenter
            width: matches.width
            height: parent.height

            Row {
                anchors { right: parent.right; rightMargin: 50; top: parent.top; topMargin: 12 }
                spacing: Theme.gap

                DayField { text: matches.firstDay; onClicked: matches.chooseFirstDay() }
                Label { height: Theme.touch; text: "–" }
                DayField { text: matches.lastDay; onClicked: matches.chooseLastDay() }
                IconButton { icon: "search"; face: Theme.greenFace; onClicked: matches.search() }
            }
            TabRow {
                id: games

                x: 64
                y: 124
                tabs: matches.games
                current: matches.game
                onChosen: key => matches.chooseGame(key)
            }
            Row {
                anchors { right: parent.right; rightMargin: 64; verticalCenter: games.verticalCenter }

                Button {
                    width: 130
                    enabled: matches.hasPrevious
                    text: "Đầu"
                    face: Theme.quietFace
                    onClicked: matches.turnToFirst()
                }
                IconButton {
                    icon: "arrow_left"
                    everyTap: true
                    enabled: matches.hasPrevious
                    onClicked: matches.turnPage(false)
                }
                Label {
                    width: 210
                    height: Theme.touch
                    text: matches.page
                    fontSizeMode: Text.HorizontalFit
                    horizontalAlignment: Text.AlignHCenter
                }
                IconButton {
                    icon: "arrow_right"
                    everyTap: true
                    enabled: matches.hasNext
                    onClicked: matches.turnPage(true)
                }
                Button {
                    width: 130
                    enabled: matches.hasNext
                    text: "Cuối"
                    face: Theme.quietFace
                    onClicked: matches.turnToLast()
                }
            }
            Item {
                anchors { fill: parent; leftMargin: 64; rightMargin: 64; topMargin: 248; bottomMargin: 24 }

                Column {
                    id: rows

                    width: parent.width
                    opacity: matches.request.underWay ? Theme.outdated : 1
                    spacing: Theme.gap

                    Repeater {
                        model: matches.rows

                        PastMatchRow {
                            width: rows.width
                            onWatched: matches.watch(modelData.id, modelData.game)
                        }
                    }
                }
                ListState {
                    request: matches.request
                    isEmpty: !matches.rows.length
                    text: "Không có ván nào"
                }
            }
        }
    }
    Corners {
        outermost: 24

        IconButton {
            id: back

            x: 24
            y: 12
            icon: "back"
            onClicked: matches.back()
        }
        Label {
            anchors { left: back.right; leftMargin: Theme.gap; verticalCenter: back.verticalCenter }
            text: "Ván đã chơi"
            color: Theme.gold
            fontSize: Theme.title
            weight: Font.ExtraBold
        }
    }
    DatePicker { id: calendar }
}
