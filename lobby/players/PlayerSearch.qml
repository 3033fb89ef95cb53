pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

PlayerSearchElement {
    id: search

    property bool paged // otherwise the first page is all there is

    // Anew, with the cursor in the field.
    function begin() {
        search.clear()
        field.begin()
    }

    field: field

    InputField {
        id: field

        anchors { left: parent.left; right: start.left; rightMargin: Theme.gap }
        placeholder: "Tìm người chơi"
        onSubmitted: search.search()
    }
    IconButton {
        id: start

        anchors.right: parent.right
        icon: "search"
        face: Theme.greenFace
        onClicked: search.search()
    }
    ScrollList {
        id: list

        anchors { fill: parent; topMargin: field.height + Theme.gap }
        anchors.bottomMargin: pages.visible ? pages.height : 0
        model: search.rows
        spacing: Theme.gap
        delegate: PlayerRow {
            required property int index
            required property var modelData

            width: ListView.view.width
            name: modelData.name
            avatar: modelData.avatar
            isOnline: modelData.isOnline
            onClicked: search.choose(index)
        }
    }
    Label {
        anchors { left: parent.left; right: parent.right; top: field.bottom; topMargin: 2 * Theme.padding }
        visible: !search.rows.length && !search.request.underWay && !search.request.failed
        text: search.page ? "Không tìm thấy người chơi nào" : "Nhập một phần tên để tìm"
        color: Theme.textSoft
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
    ListState { anchors.fill: list; request: search.request; isEmpty: !search.rows.length }
    Row {
        id: pages

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        visible: search.paged && (search.rows.length || search.hasPrevious || search.hasNext)
        spacing: Theme.gap

        IconButton { icon: "arrow_left"; everyTap: true; enabled: search.hasPrevious; onClicked: search.previous() }
        Label {
            width: Theme.touch
            height: parent.height
            text: search.page
            horizontalAlignment: Text.AlignHCenter
        }
        IconButton { icon: "arrow_right"; everyTap: true; enabled: search.hasNext; onClicked: search.next() }
    }
}
