import QtQuick
import Engine
import Core
import Shell
import Lobby

PasswordChange {
    id: change

    anchors.fill: parent
    panel: panel
    confirm: confirm
    fields: ({
        [PasswordChange.Field.Current]: current.input,
        [PasswordChange.Field.Replacement]: replacement.input,
        [PasswordChange.Field.Repeated]: repeated.input
    })
    complaints: ({
        [PasswordChange.Field.Current]: current.complaint,
        [PasswordChange.Field.Replacement]: replacement.complaint,
        [PasswordChange.Field.Repeated]: repeated.complaint
    })

    PopUp {
        id: panel

        title: "Đổi mật khẩu"
        closable: true
        cardWidth: 1000
        cardHeight: 712

        Column {
            anchors.fill: parent

            Entry {
                id: current

                width: parent.width
                icon: "qrc:/Engine/art/icons/lock.svg"
                input { placeholder: "Mật khẩu cũ"; password: true; next: replacement.input }
            }
            Entry {
                id: replacement

                width: parent.width
                icon: "qrc:/Engine/art/icons/lock.svg"
                input { placeholder: "Mật khẩu mới"; password: true; next: repeated.input }
            }
            Entry {
                id: repeated

                width: parent.width
                icon: "qrc:/Engine/art/icons/lock.svg"
                input { placeholder: "Nhập lại mật khẩu mới"; password: true; onSubmitted: change.submit() }
            }
            Item { width: 1; height: Theme.gap }
            Button {
                id: confirm

                x: current.input.x
                width: current.input.width
                text: "Xác nhận"
                onClicked: change.submit()
            }
        }
    }
}
