pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell

ChatBox {
    id: box

    anchors.fill: parent
    window: window
    emoticons: emoticons
    tabs: ({
        [Chat.General]: generalTab, [Chat.Private]: privateTab, [Chat.Table]: tableTab
    })
    fields: ({
        [Chat.General]: general.field, [Chat.Private]: messages.draft, [Chat.Table]: table.field
    })

    PopUp {
        id: window

        cardWidth: 1620
        cardHeight: 880
        closable: true

        ToggleGroup {
            id: tabs

            y: content.anchors.topMargin - 8 // their faces begin there
            width: 230
            height: parent.height - y

            Column {
                spacing: Theme.gap

                Tab {
                    id: generalTab

                    width: tabs.width
                    text: "Thế giới"
                    onToggled: isOn => { if (isOn) box.openTab(Chat.General) }
                }
                Tab {
                    id: privateTab

                    width: tabs.width
                    text: "Riêng tư"
                    onToggled: isOn => { if (isOn) box.openTab(Chat.Private) }
                }
                Tab {
                    id: tableTab

                    width: tabs.width
                    enabled: false
                    text: "Bàn chơi"
                    onToggled: isOn => { if (isOn) box.openTab(Chat.Table) }
                }
            }
        }
        Item {
            id: content

            anchors { fill: parent; leftMargin: tabs.width + Theme.padding }
            anchors.topMargin: 24 // below the round button in the corner

            ChatPane {
                id: general

                anchors.fill: parent
                visible: generalTab.checked
                lines: box.chat.lines(Chat.General)
                onOlderWanted: box.chat.loadOlder(Chat.General)
                onSent: box.send(Chat.General)
            }
            PrivateMessagesView {
                id: messages

                anchors.fill: parent
                visible: privateTab.checked
            }
            Item {
                anchors.fill: parent
                visible: tableTab.checked

                ChatPane {
                    id: table

                    anchors { fill: parent; rightMargin: side.visible ? side.width + Theme.padding : 0 }
                    lines: box.chat.lines(Chat.Table)
                    onOlderWanted: box.chat.loadOlder(Chat.Table)
                    onSent: box.send(Chat.Table)

                    tools: IconButton {
                        icon: "smile"
                        onClicked: emoticons.visible = !emoticons.visible
                    }
                }
                Item {
                    id: side

                    visible: box.phrases.length || emoticons.visible
                    anchors { right: parent.right; top: parent.top; bottom: parent.bottom }
                    width: 460

                    ScrollList {
                        anchors { fill: parent; topMargin: -8 } // as the tabs
                        visible: !emoticons.visible
                        model: box.phrases
                        delegate: Button {
                            required property string modelData

                            width: ListView.view.width
                            text: modelData
                            face: Theme.quietFace
                            onClicked: box.sendPhrase(modelData)
                        }
                    }
                }
                Element {
                    id: emoticons

                    anchors.fill: side
                    visible: false

                    Grid {
                        anchors.horizontalCenter: parent.horizontalCenter
                        y: -20 // so much air is above the first faces
                        columns: 4
                        spacing: 6

                        Repeater {
                            model: box.chat.emoticons
                            delegate: ButtonElement {
                                id: emoticon

                                required property string modelData

                                width: 110
                                height: 124
                                onClicked: box.sendEmoticon(modelData)

                                Picture {
                                    anchors.centerIn: parent
                                    width: emoticon.touch.pressed ? 88 : 96
                                    height: width
                                    source: "qrc:/Shell/art/emoticons/ico_emo_"
                                            + emoticon.modelData + ".svg"
                                }
                            }
                        }
                    }
                }
            }
        }
    }
}
