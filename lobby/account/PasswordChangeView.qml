import QtQuick
import Engine
import Core
import Lobby

PasswordChange {
    id: change

    anchors.fill: parent
    panel: panel
    current: current
    replacement: replacement
    repeated: repeated
    confirm: confirm

    PopUp {
        id: panel

        title: "Đổi mật khẩu"
        closable: true
        cardWidth: 820
        cardHeight: 640

        Column {
            anchors.fill: parent
            spacing: Theme.gap

            InputField {
                id: current

                width: parent.width
                password: true
                placeholder: "Mật khẩu cũ"
                next: replacement
            }
            InputField {
                id: replacement

                width: parent.width
                password: true
                placeholder: "Mật khẩu mới"
                next: repeated
            }
            InputField {
                id: repeated

                width: parent.width
                password: true
                placeholder: "Nhập lại mật khẩu mới"
                onSubmitted: change.submit()
            }
            Button {
                id: confirm

                width: parent.width
                text: "Xác nhận"
                onClicked: change.submit()
            }
        }
    }
}
