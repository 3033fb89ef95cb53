pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Betting

BetChatElement {
    id: chat

    required property var phrases

    visible: false
    z: 90
    field: pane.field
    touch.draggable: true

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.panelDark, Theme.night]
    }
    ChatPane {
        id: pane

        anchors { fill: parent; margins: Theme.gap }
        named: false
        lines: chat.lines
        onSent: chat.say()
        tools: IconButton { icon: "smile"; onClicked: quick.visible = !quick.visible }
    }
    Element {
        id: quick

        anchors { fill: parent; margins: Theme.gap; bottomMargin: Theme.touch + Theme.gap }
        visible: false
        touch.draggable: true

        Surface { anchors.fill: parent; radius: Theme.radius; colors: [Theme.panel, Theme.panelDark] }
        ScrollList {
            anchors { fill: parent; margins: 8 }
            model: chat.phrases
            delegate: Button {
                required property string modelData

                width: ListView.view.width
                text: modelData
                face: Theme.quietFace
                onClicked: {
                    quick.visible = false
                    chat.sayPhrase(modelData)
                }
            }
        }
    }
}
