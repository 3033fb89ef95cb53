pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Windows
import Slots

// What each symbol pays, as the server says it.
WindowPage {
    id: page

    required property SlotMachine game
    property string hint: "Một dòng thắng khi có đủ số hình giống nhau."

    title: "Bảng thưởng"

    Grid {
        id: symbols

        columns: 3

        Repeater {
            model: page.game.payTable

            Item {
                required property var modelData

                width: symbols.parent.width / symbols.columns
                height: (symbols.parent.height - 120) / Math.ceil(page.game.payTable.length / symbols.columns)

                Picture {
                    id: face

                    anchors.verticalCenter: parent.verticalCenter
                    width: Math.min(190, parent.height, parent.width / 2)
                    height: width
                    source: parent.modelData.face
                }
                Label {
                    anchors { left: face.right; right: parent.right; leftMargin: 12 }
                    height: parent.height
                    text: parent.modelData.text
                    fontSize: 30
                    wrapMode: Text.Wrap
                }
            }
        }
    }
    Label {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 120
        text: page.hint
        color: Theme.textSoft
        fontSize: 30
        wrapMode: Text.Wrap
    }
}
