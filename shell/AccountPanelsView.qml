import QtQuick
import Engine
import Core
import Shell

AccountPanels {
    id: panels

    anchors.fill: parent
    logIn: logIn
    registration: registration
    verification: verification
    remembers: remembers
    withoutAccount: withoutAccount
    fields: ({
        [AccountPanels.Field.Name]: name.input,
        [AccountPanels.Field.Password]: password.input,
        [AccountPanels.Field.NewName]: newName.input,
        [AccountPanels.Field.NewPassword]: newPassword.input,
        [AccountPanels.Field.RepeatedPassword]: repeatedPassword.input
    })
    complaints: ({
        [AccountPanels.Field.Name]: name.complaint,
        [AccountPanels.Field.Password]: password.complaint,
        [AccountPanels.Field.NewName]: newName.complaint,
        [AccountPanels.Field.NewPassword]: newPassword.complaint,
        [AccountPanels.Field.RepeatedPassword]: repeatedPassword.complaint
    })

    PopUp {
        id: logIn

        title: "Đăng nhập"
        closable: true
        cardWidth: 1300
        cardHeight: 660
        onCloseClicked: panels.forgetAccount()

        Column {
            id: account

            width: 760

            Entry {
                id: name

                width: parent.width
                icon: "qrc:/Engine/art/icons/player.svg"
                input {
                    placeholder: "Tên tài khoản"
                    keyboard: Qt.ImhNoAutoUppercase | Qt.ImhNoPredictiveText
                    next: password.input
                }
            }
            Entry {
                id: password

                width: parent.width
                icon: "qrc:/Engine/art/icons/lock.svg"
                input { placeholder: "Mật khẩu"; password: true; onSubmitted: panels.doLogin() }
            }
            Toggle { id: remembers; x: name.input.x; text: "Nhớ mật khẩu" }
            Row {
                x: name.input.x
                spacing: Theme.gap

                Button {
                    width: name.input.width - (withoutAccount.visible ? withoutAccount.width + Theme.gap : 0)
                    text: "Đăng nhập"
                    onClicked: panels.doLogin()
                }
                Button {
                    id: withoutAccount

                    width: (name.input.width - Theme.gap) / 2
                    face: Theme.greenFace
                    text: "Chơi ngay"
                    onClicked: panels.playNow()
                }
            }
        }
        Rectangle {
            id: divider

            anchors { left: account.right; leftMargin: Theme.padding }
            width: 3
            height: parent.height
            color: Theme.panelLine
        }
        Column {
            anchors { left: divider.right; right: parent.right; leftMargin: Theme.padding }
            spacing: 24 // the last one stands beside "Đăng nhập"

            Button {
                width: parent.width
                face: withoutAccount.visible ? Theme.quietFace : Theme.greenFace
                text: "Đăng ký"
                onClicked: {
                    panels.showLogPanel(false)
                    panels.showRegPanel(true)
                }
            }
            Button {
                width: parent.width
                face: Theme.quietFace
                text: "Facebook"
                onClicked: panels.doLoginFB()
            }
            Button {
                width: parent.width
                face: Theme.quietFace
                text: "Quên mật khẩu"
                onClicked: panels.showPassLostPanel()
            }
            Button {
                width: parent.width
                face: Theme.quietFace
                text: "Lấy mật khẩu qua SMS"
                onClicked: panels.doPassLost()
            }
        }
    }
    PopUp {
        id: registration

        title: "Đăng ký"
        closable: true
        cardWidth: 1000
        cardHeight: 712
        onCloseClicked: panels.forgetAccount()

        Column {
            anchors.fill: parent

            Entry {
                id: newName

                width: parent.width
                icon: "qrc:/Engine/art/icons/player.svg"
                input {
                    placeholder: "Tên tài khoản"
                    keyboard: Qt.ImhNoAutoUppercase | Qt.ImhNoPredictiveText
                    next: newPassword.input
                }
            }
            Entry {
                id: newPassword

                width: parent.width
                icon: "qrc:/Engine/art/icons/lock.svg"
                input { placeholder: "Mật khẩu"; password: true; next: repeatedPassword.input }
            }
            Entry {
                id: repeatedPassword

                width: parent.width
                icon: "qrc:/Engine/art/icons/lock.svg"
                input { placeholder: "Nhập lại mật khẩu"; password: true; onSubmitted: panels.doReg() }
            }
            Item { width: 1; height: Theme.gap }
            Button {
                x: newName.input.x
                width: newName.input.width
                text: "Đăng ký"
                onClicked: panels.doReg()
            }
        }
    }
    MessageCard {
        id: verification

        title: "Xác thực số điện thoại"
        label.text: "Xác thực để bảo vệ tài khoản\nvà lấy lại mật khẩu khi quên"

        Button { text: "Để sau"; face: Theme.quietFace; onClicked: verification.close() }
        Button { text: "Xác thực"; onClicked: panels.doAuthen() }
    }
}
