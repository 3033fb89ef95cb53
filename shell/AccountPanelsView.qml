import QtQuick
import Engine
import Core
import Shell

AccountPanels {
    id: panels

    anchors.fill: parent
    loadingGojList: ({
        [AccountPanels.Goj.LogIn]: logIn,
        [AccountPanels.Goj.Registration]: registration,
        [AccountPanels.Goj.Verification]: verification
    })
    ldIpfList: ({
        [AccountPanels.Ipf.Name]: name.input,
        [AccountPanels.Ipf.Password]: password.input,
        [AccountPanels.Ipf.NewName]: newName.input,
        [AccountPanels.Ipf.NewPassword]: newPassword.input,
        [AccountPanels.Ipf.RepeatedPassword]: repeatedPassword.input
    })
    ldTextList: ({
        [AccountPanels.Txt.Name]: name.complaint,
        [AccountPanels.Txt.Password]: password.complaint,
        [AccountPanels.Txt.NewName]: newName.complaint,
        [AccountPanels.Txt.NewPassword]: newPassword.complaint,
        [AccountPanels.Txt.RepeatedPassword]: repeatedPassword.complaint
    })
    ldTogList: ({ [AccountPanels.Tog.Remember]: remember })

    PopUp {
        id: logIn

        title: "Đăng nhập"
        closable: true
        cardWidth: 1300
        cardHeight: 660

        Column {
            id: account

            width: 760

            Entry {
                id: name

                width: parent.width
                icon: "qrc:/Engine/art/icons/player.svg"
                input { placeholder: "Tên tài khoản"; next: password.input }
            }
            Entry {
                id: password

                width: parent.width
                icon: "qrc:/Engine/art/icons/lock.svg"
                input { placeholder: "Mật khẩu"; password: true; onSubmitted: panels.doLogin() }
            }
            Toggle { id: remember; x: name.input.x; text: "Nhớ mật khẩu" }
            Button {
                x: name.input.x
                width: name.input.width
                text: "Đăng nhập"
                onClicked: panels.doLogin()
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
            spacing: Theme.gap

            Button {
                width: parent.width
                face: Theme.greenFace
                text: "Tạo tài khoản"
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

        title: "Tạo tài khoản"
        closable: true
        cardWidth: 1000
        cardHeight: 696

        Column {
            anchors.fill: parent

            Entry {
                id: newName

                width: parent.width
                icon: "qrc:/Engine/art/icons/player.svg"
                input { placeholder: "Tên tài khoản"; next: newPassword.input }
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
        label.text: "Số điện thoại đã xác thực bảo vệ tài khoản của bạn\nvà giúp lấy lại mật khẩu khi quên."

        Button { text: "Để sau"; face: Theme.quietFace; onClicked: verification.close() }
        Button { text: "Xác thực"; onClicked: panels.doAuthen() }
    }
}
