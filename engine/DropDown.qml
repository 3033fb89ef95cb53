pragma ComponentBehavior: Bound

import QtQuick
import Engine

DropDownElement {
    id: dropDown

    readonly property int rowHeight: 92

    function open() {
        sheet.open()
        const corner = dropDown.mapToItem(sheet, 0, dropDown.height)
        list.x = corner.x
        list.y = Math.min(corner.y, sheet.height - list.height - Theme.gap)
    }

    implicitWidth: 360
    implicitHeight: Theme.touch

    Well {
        anchors { fill: parent; topMargin: 10; bottomMargin: 10 }
        active: sheet.visible || dropDown.touch.pressed
    }
    Label {
        anchors { fill: parent; leftMargin: Theme.padding; rightMargin: Theme.padding + arrow.width }
        text: dropDown.text
        elide: Text.ElideRight
    }
    Picture {
        id: arrow

        anchors { right: parent.right; rightMargin: 24; verticalCenter: parent.verticalCenter }
        width: 40
        height: 40
        source: "qrc:/Engine/art/icons/arrow_down.svg"
    }
    Connections {
        target: dropDown.touch
        function onClicked() { dropDown.open() }
    }

    Overlay {
        id: sheet

        Connections {
            target: sheet.touch
            function onClicked() { sheet.close() }
        }
        Plate {
            id: list

            width: dropDown.width
            height: Math.min(6.5, dropDown.options.length) * dropDown.rowHeight + 24

            ScrollList {
                id: rows

                anchors { fill: parent; margins: 12 }
                model: dropDown.options
                delegate: ButtonElement {
                    id: row

                    required property int index
                    required property string modelData

                    width: ListView.view.width
                    height: dropDown.rowHeight
                    onClicked: {
                        sheet.close()
                        dropDown.choose(index)
                    }

                    Rectangle {
                        anchors { fill: parent; margins: 4 }
                        visible: row.touch.pressed || row.index === dropDown.index
                        radius: Theme.radius - 10
                        color: Theme.panelLine
                        opacity: 0.5
                    }
                    Label {
                        anchors { fill: parent; leftMargin: 20; rightMargin: 20 }
                        text: row.modelData
                        color: row.index === dropDown.index ? Theme.gold : Theme.text
                        elide: Text.ElideRight
                    }
                }
            }
        }
    }
}
