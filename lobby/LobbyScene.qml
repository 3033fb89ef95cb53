import QtQuick
import Engine
import Lobby

LobbyControl {
    id: lobby

    width: 1706
    height: 960
    waysIn: waysIn

    WindowFill {
        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
    }
    Element {
        id: waysIn

        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
        anchors.bottomMargin: Theme.padding
        width: buttons.width
        height: buttons.height

        Row {
            id: buttons

            spacing: Theme.padding

            Button {
                face: Theme.quietFace
                text: "Đăng ký"
                onClicked: lobby.logIn.showLogPanel("reg")
            }
            Button {
                face: Theme.greenFace
                text: "Chơi ngay"
                onClicked: lobby.logIn.playNow()
            }
            Button { text: "Đăng nhập"; onClicked: lobby.logIn.showLogPanel("log") }
        }
    }
}
