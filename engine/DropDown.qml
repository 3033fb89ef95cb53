pragma ComponentBehavior: Bound

import QtQuick
import Engine

DropDownElement {
    id: dropDown

    readonly property int rowHeight: 92

    // Beside its field, on the side with more room, with as many whole rows as fit there.
    function open() {
        sheet.open()
        const field = dropDown.mapToItem(sheet, 0, 0)
        const above = field.y - Theme.gap
        const below = sheet.height - field.y - dropDown.height - Theme.gap
        const fitting = Math.floor((Math.max(above, below) - 24) / rowHeight)
        list.height = Math.min(8, fitting, dropDown.options.length) * rowHeight + 24
        list.x = field.x
        list.y = below < above ? field.y - list.height : field.y + dropDown.height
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
