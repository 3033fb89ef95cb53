pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Betting

BetChatElement {
    id: chat

    property alias title: title.text
    property alias placeholder: pane.placeholder
    property var phrases: []
    readonly property var ground: [Theme.panelDark, Theme.night]

    visible: false
    z: 90
    field: pane.field
    touch.draggable: true

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 3
        colors: chat.ground
    }
    Label {
        id: title

        x: Theme.padding
        height: Theme.touch - 8
        color: Theme.gold
        fontSize: Theme.heading
        weight: Font.ExtraBold
    }
    IconButton {
        anchors.right: parent.right
        icon: "close"
        face: Theme.redFace
        onClicked: chat.visible = false
    }
    ChatPane {
        id: pane

        anchors { fill: parent; margins: Theme.gap; topMargin: title.height }
        named: chat.forAll
        lines: chat.lines
        onSent: chat.say()
        onOlderWanted: chat.loadOlder()
        tools: IconButton {
            visible: chat.phrases.length > 0
            icon: "smile"
            onClicked: quick.visible = !quick.visible
        }
    }
    Element {
        id: quick

        readonly property var ground: [Theme.panel, Theme.panelDark]

        anchors { fill: pane; bottomMargin: Theme.touch }
        visible: false
        touch.draggable: true

        Surface { anchors.fill: parent; radius: Theme.radius; colors: quick.ground }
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
