import QtQuick
import Engine
import Lobby

FreeChips {
    id: chips

    anchors.fill: parent
    verification: verification

    ServiceFrame {
        panel: chips
        title: "Nhận Gold miễn phí"

        SlidingPart {
            width: parent.width
            height: 60
            home: Qt.point(0, 321)
            away: Qt.point(0, 800)

            Label {
                anchors.fill: parent
                text: "Thêm Gold để chơi, không cần nạp"
                fontSize: Theme.heading
                horizontalAlignment: Text.AlignHCenter
            }
        }
        SlidingPart {
            width: parent.width
            height: 600
            home: Qt.point(0, -59)
            away: Qt.point(1500, -59)

            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                height: parent.height
                spacing: Theme.padding

                Way {
                    id: verification

                    icon: "phone"
                    name: "Xác thực số điện thoại"
                    text: "Nhận 2,000 Gold, bảo vệ tài khoản và lấy lại được mật khẩu khi quên"
                    action: "Xác thực"
                    onClicked: chips.doAuthen()
                }
                Way {
                    icon: "share"
                    name: "Chia sẻ Facebook"
                    text: "Chia sẻ game lên trang cá nhân để nhận thưởng"
                    action: "Chia sẻ"
                    enabled: !chips.reward.underWay
                    onClicked: chips.shareFacebook()
                }
                Way {
                    icon: "friend"
                    name: "Mời bạn bè"
                    text: "Sắp có: rủ bạn bè trên Facebook vào chơi cùng"
                    action: "Mời"
                    face: Theme.quietFace
                    onClicked: chips.inviteFacebook()
                }
            }
        }
    }

    component Way: Element {
        id: way

        property alias icon: button.icon
        property alias name: name.text
        property alias text: text.text
        property alias action: button.text
        property alias face: button.face

        signal clicked

        width: 500
        height: parent.height

        Plate { anchors.fill: parent }
        Picture {
            anchors { horizontalCenter: parent.horizontalCenter; top: parent.top; topMargin: 48 }
            width: 160
            height: 160
            source: "qrc:/Engine/art/icons/" + button.icon + ".svg"
        }
        Label {
            id: name

            anchors { left: parent.left; right: parent.right; top: parent.top }
            anchors { margins: Theme.padding; topMargin: 232 }
            color: Theme.gold
            fontSize: Theme.heading
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
            fontSizeMode: Text.HorizontalFit
        }
        Label {
            id: text

            anchors { left: name.left; right: name.right; top: name.bottom; topMargin: Theme.gap }
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: button

            property string icon

            anchors { left: name.left; right: name.right; bottom: parent.bottom }
            anchors.bottomMargin: Theme.padding
            face: Theme.greenFace
            onClicked: way.clicked()
        }
    }
}
