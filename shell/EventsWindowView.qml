pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell

EventsWindow {
    id: events

    anchors.fill: parent
    visible: false
    list: list
    detail: detail
    title: detail.titleLabel
    content: content.label
    link: link

    Dimmer {}
    Panel {
        id: list

        visible: !events.isEmpty
        anchor: Qt.point(0, 0.5)
        pivot: Qt.point(0, 0.5)
        place: Qt.point(-760, 0)
        width: 680
        height: 840
        title: "Sự kiện"

        ScrollList {
            anchors.fill: parent
            spacing: Theme.gap
            model: events.rows
            delegate: ButtonElement {
                id: row

                required property int index
                required property var modelData
                readonly property bool picked: index === events.selected

                width: ListView.view.width
                height: title.height + summary.implicitHeight + 28
                onClicked: events.showEventDetail(index)

                Well {
                    anchors.fill: parent
                    active: row.picked || row.touch.pressed
                }
                Label {
                    id: title

                    anchors { left: parent.left; right: parent.right; top: parent.top }
                    anchors { leftMargin: 24; rightMargin: 24; topMargin: 12 }
                    height: 48
                    text: row.modelData.title
                    color: row.picked ? Theme.gold : Theme.text
                    weight: Font.ExtraBold
                    flatLines: 1
                }
                Label {
                    id: summary

                    anchors { left: title.left; right: title.right; top: title.bottom }
                    text: row.modelData.summary
                    color: Theme.textSoft
                    fontSize: Theme.small
                    wrapMode: Text.Wrap
                    maximumLineCount: 2
                    elide: Text.ElideRight
                }
            }
        }
    }
    Panel {
        id: detail

        anchor: Qt.point(1, 0.5)
        pivot: Qt.point(1, 0.5)
        place: Qt.point(1020, 0)
        width: 900
        height: events.isEmpty ? 420 : 840
        closable: true
        onCloseClicked: events.close()

        ScrollText {
            id: content

            anchors { fill: parent; bottomMargin: link.visible ? link.height + Theme.gap : 0 }
            label.verticalAlignment: Text.AlignTop
        }
        Button {
            id: link

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            text: "Xem thêm"
        }
        ListState {
            request: events.request
            isEmpty: !content.label.text
            text: events.isEmpty ? "Chưa có sự kiện nào" : ""
        }
    }
}
