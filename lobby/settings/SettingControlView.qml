import QtQuick
import Engine
import Lobby

SettingControl {
    id: settings

    anchors.fill: parent
    visible: false
    body: body
    lobbyOnly: lobbyOnly
    switches: ({
        [SettingControl.Switch.Sound]: sound.toggle,
        [SettingControl.Switch.Music]: music.toggle,
        [SettingControl.Switch.Invitations]: invitations.toggle
    })

    Dimmer {
        Element {
            id: body

            anchor: Qt.point(1, 0.5)
            pivot: Qt.point(1, 0.5)
            place: Qt.point(0, 0)
            width: 600
            height: content.height + 84 + 2 * Theme.padding

            Panel {
                anchors { fill: parent; rightMargin: 56 }
                title: "Cài đặt"
                closable: true
                onCloseClicked: settings.close()

                Column {
                    id: content

                    anchors { left: parent.left; right: parent.right }

                    Setting { id: sound; icons: ["sound_off", "sound_on"]; name: "Âm thanh" }
                    Setting { id: music; icons: ["music_off", "music_on"]; name: "Nhạc nền" }
                    Setting {
                        id: invitations

                        icons: ["invite", "invite"]
                        name: "Lời mời vào bàn"
                    }
                    Item { width: 1; height: Theme.gap }
                    Button {
                        width: parent.width
                        face: Theme.quietFace
                        text: "Góp ý"
                        onClicked: settings.writeFeedback()
                    }
                    Element {
                        id: lobbyOnly

                        width: parent.width
                        height: visible ? exits.height : 0

                        Column {
                            id: exits

                            width: parent.width

                            Button {
                                width: parent.width
                                face: Theme.quietFace
                                text: "Bảng xếp hạng"
                                onClicked: settings.showTop()
                            }
                            Button {
                                width: parent.width
                                face: Theme.redFace
                                text: "Đăng xuất"
                                onClicked: settings.logOut()
                            }
                        }
                    }
                }
            }
        }
    }

    component Setting: Item {
        id: setting

        property var icons
        property alias name: caption.text
        readonly property alias toggle: toggle

        width: parent.width
        height: Theme.touch

        Picture {
            id: picture

            anchors.verticalCenter: parent.verticalCenter
            width: 60
            height: 60
            source: "qrc:/Engine/art/icons/" + setting.icons[Number(toggle.checked)] + ".svg"
        }
        Label {
            id: caption

            anchors { left: picture.right; leftMargin: Theme.gap }
            height: parent.height
        }
        Toggle { id: toggle; anchors.right: parent.right }
    }
}
