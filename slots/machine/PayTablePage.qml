pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Windows
import Slots

// What each symbol pays, as the server says it. One line finds room below its picture.
WindowPage {
    id: page

    required property SlotMachine game
    property string hint: "Một dòng thắng khi có đủ số hình giống nhau."
    readonly property bool isShort: Array.from(game.payTable).every(symbol => !symbol.text.includes("\n"))

    title: "Bảng thưởng"

    Grid {
        id: symbols

        readonly property real room: parent.height - note.height

        anchors.horizontalCenter: parent.horizontalCenter
        transformOrigin: Item.Top
        scale: Math.min(1, parent.width / Math.max(1, width))
        columns: page.isShort ? Math.max(1, Math.ceil(page.game.payTable.length / 2)) : 3
        columnSpacing: 40

        Repeater {
            model: page.game.payTable

            Item {
                id: symbol

                required property var modelData

                width: cell.width + (page.isShort ? 0 : Theme.gap + prizes.implicitWidth)
                height: symbols.room / Math.ceil(page.game.payTable.length / symbols.columns)

                Picture {
                    id: cell

                    y: page.isShort ? 0 : (parent.height - height) / 2
                    width: Math.min(190, parent.height - (page.isShort ? 60 : 12))
                    height: width
                    source: page.game.cells.art + "/cell.svg"

                    Picture {
                        anchors { fill: parent; margins: 6 }
                        source: symbol.modelData.face
                    }
                }
                Label {
                    id: prizes

                    x: page.isShort ? (cell.width - width) / 2 : cell.width + Theme.gap
                    y: page.isShort ? cell.height : 0
                    height: page.isShort ? 48 : parent.height
                    text: symbol.modelData.text
                    fontSize: 30
                }
            }
        }
    }
    Label {
        id: note

        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 100
        text: page.hint
        color: Theme.textSoft
        fontSize: 30
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
    }
}
