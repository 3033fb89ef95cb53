pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Lobby

ProfileDetails {
    id: details

    anchors.fill: parent
    chips: chips
    matches: matches
    avatarBox: avatarBox

    ServiceFrame {
        panel: details
        title: "Thông tin chi tiết"

        SlidingPart {
            id: account

            anchor: Qt.point(0, 0.5)
            pivot: Qt.point(0, 0.5)
            away: Qt.point(-500, 0)
            width: 360
            height: parent.height

            Plate { anchors.fill: parent }
            Column {
                anchors { fill: parent; margins: Theme.padding }
                spacing: 12

                OwnAvatar {
                    anchors.horizontalCenter: parent.horizontalCenter
                    width: 180
                    account: details
                }
                Label {
                    width: parent.width
                    height: 52
                    text: details.shownName
                    color: Theme.gold
                    weight: Font.ExtraBold
                    fontSizeMode: Text.HorizontalFit
                    flatLines: 1
                    horizontalAlignment: Text.AlignHCenter
                }
                Row {
                    anchors.horizontalCenter: parent.horizontalCenter
                    spacing: 12

                    Picture { width: 40; height: 40; source: "qrc:/Engine/art/coin.svg" }
                    Label { id: chips; height: 40 }
                }
                Label {
                    visible: details.phone && details.vipPoints
                    width: parent.width
                    text: "Điểm VIP: " + details.vipPoints
                    horizontalAlignment: Text.AlignHCenter
                }
                Label {
                    visible: details.phone
                    width: parent.width
                    text: "SĐT: " + details.phone
                    flatLines: 1
                    fontSizeMode: Text.HorizontalFit
                    horizontalAlignment: Text.AlignHCenter
                }
            }
            Column {
                anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                anchors.margins: Theme.padding

                Button {
                    visible: details.isKnown && !details.phone && !details.isUnderReview
                    width: parent.width
                    text: "Xác thực SĐT"
                    onClicked: details.verifyPhone()
                }
                Button {
                    visible: !details.isUnderReview
                    width: parent.width
                    face: Theme.greenFace
                    text: "Nạp Gold"
                    onClicked: details.openRecharge()
                }
                Button {
                    visible: details.hasPassword
                    width: parent.width
                    face: Theme.quietFace
                    text: "Đổi mật khẩu"
                    onClicked: details.changePassword()
                }
            }
        }
        SlidingPart {
            anchor: Qt.point(1, 0.5)
            pivot: Qt.point(1, 0.5)
            away: Qt.point(1500, 0)
            width: parent.width - account.width - Theme.gap
            height: parent.height

            Plate { anchors.fill: parent }
            MatchSearch {
                id: matches

                anchors { fill: parent; margins: Theme.padding }
                daysBack: 3
                staysOnLastPage: true
                onGameChosen: search()
            }
        }
    }
    AvatarBox { id: avatarBox; account: details }
}
