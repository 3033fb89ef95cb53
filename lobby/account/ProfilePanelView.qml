import QtQuick
import Engine
import Lobby

ProfilePanel {
    id: panel

    // What is known of the account, with what can be done about it.
    component Fact: Item {
        property alias caption: caption.text
        property alias text: value.text
        property alias action: button.text
        signal clicked

        width: parent.width
        height: Theme.touch

        Label {
            id: caption

            width: 260
            height: parent.height
            color: Theme.textSoft
        }
        Label {
            id: value

            anchors { left: caption.right; right: button.left }
            height: parent.height
            fontSize: Theme.heading
            fontSizeMode: Text.HorizontalFit
            flatLines: 1
        }
        Button {
            id: button

            anchors.right: parent.right
            visible: text
            width: 300
            onClicked: parent.clicked()
        }
    }

    anchors.fill: parent
    chips: chips
    avatarBox: avatarBox

    ServiceFrame {
        panel: panel
        title: "Thông tin cá nhân"

        Plate {
            id: card

            width: 560
            height: parent.height

            OwnAvatar {
                id: avatar

                anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 64 }
                width: 300
                account: panel
            }
            Label {
                id: name

                anchors { left: parent.left; right: parent.right; top: avatar.bottom }
                anchors { margins: Theme.padding; topMargin: 28 }
                height: 96
                text: panel.name
                color: Theme.gold
                fontSize: Theme.title
                weight: Font.ExtraBold
                fontSizeMode: Text.Fit
                flatLines: 2
                wrapMode: Text.WrapAnywhere
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors { horizontalCenter: parent.horizontalCenter; top: name.bottom; topMargin: 4 }
                spacing: Theme.gap

                Picture { width: 56; height: 56; source: "qrc:/Engine/art/coin.svg" }
                Label { id: chips; height: 56; fontSize: Theme.heading }
            }
            Button {
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                anchors.margins: Theme.padding
                face: Theme.greenFace
                text: "Nạp Gold"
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
                    action: panel.verification
                    onClicked: panel.verifyPhone()
                }
                Fact {
                    visible: panel.canChangePassword
                    caption: "Mật khẩu"
                    text: "••••••"
                    action: "Đổi mật khẩu"
                    onClicked: panel.changePassword()
                }
            }
            Row {
                id: ways

                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                anchors.margins: Theme.padding
                spacing: Theme.gap

                Button {
                    width: (ways.width - Theme.gap) / 2
                    face: Theme.quietFace
                    text: "Lịch sử chơi"
                    onClicked: panel.openHistory()
                }
                Button {
                    width: (ways.width - Theme.gap) / 2
                    face: Theme.quietFace
                    text: "Thông tin chi tiết"
                    onClicked: panel.openDetails()
                }
            }
        }
    }
    AvatarBox { id: avatarBox; account: panel }
}
