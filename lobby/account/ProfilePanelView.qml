import QtQuick
import Engine
import Lobby

ProfilePanel {
    id: panel

    component Fact: Item {
        property alias caption: caption.text
        property alias text: value.text

        width: parent.width
        height: 76

        Label {
            id: caption

            width: 300
            height: parent.height
            color: Theme.textSoft
        }
        Label {
            id: value

            anchors { left: caption.right; right: parent.right }
            height: parent.height
            fontSize: Theme.heading
        }
    }

    anchors.fill: parent
    chips: chips

    ServiceFrame {
        panel: panel
        title: "Trang cá nhân"

        Plate {
            id: card

            width: 560
            height: parent.height

            Avatar {
                id: avatar

                anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 64 }
                width: 300
                height: 300
                source: panel.avatar
            }
            Label {
                id: name

                anchors { left: parent.left; right: parent.right; top: avatar.bottom }
                anchors { margins: Theme.padding; topMargin: 40 }
                height: 64
                text: panel.name
                color: Theme.gold
                fontSize: Theme.title
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
                elide: Text.ElideRight
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; top: name.bottom; topMargin: 12 }
                spacing: Theme.gap

                Picture { width: 56; height: 56; source: "qrc:/Engine/art/coin.svg" }
                Label { id: chips; height: 56; fontSize: Theme.heading }
            }
            Button {
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                anchors.margins: Theme.padding
                face: Theme.greenFace
                text: "Nạp Chip"
                onClicked: panel.openRecharge()
            }
        }
        Plate {
            anchors { left: card.right; right: parent.right; leftMargin: Theme.padding }
            height: parent.height

            Column {
                anchors { fill: parent; margins: 48 }
                spacing: Theme.gap

                Fact { caption: "Điểm VIP"; text: panel.vipPoints }
                Fact {
                    caption: "Số điện thoại"
                    text: panel.phone || (panel.isKnown ? "Chưa xác thực" : "")
                }
            }
            Grid {
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                anchors.margins: Theme.padding
                columns: 2
                spacing: Theme.gap

                component Way: Button {
                    width: (parent.width - Theme.gap) / 2
                    face: Theme.quietFace
                }

                Way {
                    visible: panel.verification
                    face: Theme.goldFace
                    text: panel.verification
                    onClicked: panel.verifyPhone()
                }
                Way {
                    visible: panel.canChangePassword
                    text: "Đổi mật khẩu"
                    onClicked: panel.changePassword()
                }
                Way { text: "Lịch sử chơi"; onClicked: panel.openHistory() }
                Way { text: "Xem thêm"; onClicked: panel.openDetails() }
            }
        }
    }
}
