pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Windows
import Slots

// What each symbol pays, as the server says it. One line finds room below its picture.
WindowPage {
    id: page

    required property SlotMachine game
    property string hint: "Dòng nào có đủ số hình ghi trước dấu = là thắng.\n"
                          + "Riêng hình tặng lượt thì đếm trên cả bảng."
    readonly property var symbols: Array.from(game.payTable)
    readonly property bool isShort: symbols.every(symbol => !symbol.text.includes("\n"))
    // Where few say what they pay, these stand large above the others.
    readonly property bool hasSilent: symbols.some(symbol => !symbol.text)
    readonly property var rows: (hasSilent
        ? [symbols.filter(symbol => symbol.text), symbols.filter(symbol => !symbol.text)]
        : Array.from({ length: Math.ceil(symbols.length / 3) }, (none, row) => symbols.slice(3 * row, 3 * row + 3)))
        .filter(row => row.length)

    title: "Bảng thưởng"

    Label {
        id: widest

        visible: false
        text: page.symbols.map(symbol => symbol.text).join("\n")
        fontSize: page.hasSilent ? 48 : 30
    }
    Column {
        id: table

        readonly property real room: parent.height - note.height

        anchors.horizontalCenter: parent.horizontalCenter
        transformOrigin: Item.Top
        scale: Math.min(1, parent.width / Math.max(1, width))

        Repeater {
            model: page.rows

            Row {
                id: row

                required property var modelData
                readonly property bool isSilent: !modelData[0].text

                anchors.horizontalCenter: table.horizontalCenter
                height: table.room * (!page.hasSilent ? 1 / page.rows.length : isSilent ? 0.4 : 0.6)
                spacing: Theme.gap

                Repeater {
                    model: row.modelData

                    Item {
                        id: symbol

                        required property var modelData

                        width: cell.width + (row.isSilent ? 0 : widest.implicitWidth + 3 * Theme.gap)
                        height: row.height

                        Surface {
                            anchors { fill: parent; topMargin: 6; bottomMargin: 6 }
                            visible: !row.isSilent
                            radius: Theme.radius
                            colors: [Theme.panel]
                        }
                        Picture {
                            id: cell

                            x: row.isSilent ? 0 : Theme.gap
                            anchors.verticalCenter: parent.verticalCenter
                            width: Math.min(row.isSilent ? 120 : page.hasSilent ? 260 : 146, row.height - 28)
                            height: width
                            source: page.game.cells.art + "/cell.svg"

                            Picture {
                                anchors { fill: parent; margins: 6 }
                                source: symbol.modelData.face
                            }
                        }
                        Label {
                            anchors { left: cell.right; leftMargin: Theme.gap }
                            height: parent.height
                            text: symbol.modelData.text
                            fontSize: widest.fontSize
                        }
                    }
                }
            }
        }
    }
    BetsState { visible: !page.symbols.length; game: page.game }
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
