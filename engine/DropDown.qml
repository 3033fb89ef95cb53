pragma ComponentBehavior: Bound

import QtQuick
import Engine

DropDownElement {
    id: dropDown

    readonly property int rowHeight: 92

    // Above or below the field, where there is more room, with whole rows.
    function open() {
        sheet.open()
        const top = dropDown.mapToItem(sheet, 0, 0)
        const bottom = top.y + dropDown.height
        const isBelow = sheet.height - bottom >= top.y
        const room = (isBelow ? sheet.height - bottom : top.y) - Theme.gap
        list.rows = Math.min(8, dropDown.options.length, Math.floor((room - 24) / dropDown.rowHeight))
        list.x = top.x
        list.y = isBelow ? bottom : top.y - list.height
        choices.bringIntoView(dropDown.index)
    }

    // Further rows lie beyond this edge of the list.
    component More: Picture {
        anchors { right: parent.right; margins: 16 }
        width: 36
        height: 36
        source: "qrc:/Engine/art/icons/arrow_down.svg"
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
        flatLines: 1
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

            property int rows

            width: dropDown.width
            height: rows * dropDown.rowHeight + 24

            ScrollList {
                id: choices

                anchors { fill: parent; margins: 12 }
                wholeRows: true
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
                        flatLines: 1
                    }
                }
            }
            More { visible: !choices.atYBeginning; anchors.top: parent.top; rotation: 180 }
            More { visible: !choices.atYEnd; anchors.bottom: parent.bottom }
        }
    }
}
