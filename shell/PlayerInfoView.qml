pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell

PlayerInfo {
    id: info

    anchors.fill: parent
    panel: panel
    avatar: avatar
    name: name
    status: status
    chip: chip.label
    man: man.label

    PopUp {
        id: panel

        closeSeconds: 0.1
        closable: true
        cardWidth: 1080
        cardHeight: (info.mode === PlayerInfo.Mode.Me ? 360 : 512)
                    + (info.standings.length ? 56 * info.standings.length + 24 : 0)

        Avatar {
            id: avatar

            x: 16
            y: 16
            width: 256
            height: 256
        }
        Column {
            anchors { left: avatar.right; right: parent.right; leftMargin: 56 }

            Label {
                id: name

                width: parent.width - (info.achievements ? trophies.width : 0)
                height: 64
                fontSize: Theme.title
                weight: Font.ExtraBold
                color: Theme.gold
                elide: Text.ElideRight
            }
            Label {
                id: status

                width: name.width
                height: 60
                color: Theme.textSoft
                elide: Text.ElideRight
            }
            Amount { id: chip; icon: "coin" }
            Amount { id: man; icon: "man" }
        }
        ListView {
            id: trophies

            anchors.right: parent.right
            width: 3 * Theme.touch
            height: Theme.touch
            orientation: ListView.Horizontal
            layoutDirection: Qt.RightToLeft
            clip: true
            model: info.achievements
            delegate: IconButton {
                required property int index

                icon: "trophy"
                face: Theme.greenFace
                onClicked: info.showAchievement(index)
            }
        }
        Column {
            anchors { left: parent.left; right: parent.right; margins: 16 }
            y: 288

            Repeater {
                model: info.standings

                Standing {}
            }
        }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.gap
            visible: info.mode !== PlayerInfo.Mode.Me

            Button { text: "Tố cáo"; face: Theme.quietFace; onClicked: info.report() }
            Button { text: "Nhắn tin"; onClicked: info.writeMessage() }
            Button {
                text: info.isFriend ? "Xóa bạn" : "Thêm bạn"
                face: Theme.greenFace
                onClicked: info.changeFriend()
            }
            Button {
                text: "Đuổi"
                face: Theme.redFace
                visible: info.mode === PlayerInfo.Mode.Kick
                onClicked: info.kick()
            }
        }
    }

    component Standing: Item {
        id: standing

        required property var modelData

        width: parent.width
        height: 56

        Label { height: 56; text: standing.modelData.title; color: Theme.gold }
        Label { x: 176; height: 56; text: "Level " + standing.modelData.level }
        Label { x: 320; height: 56; text: standing.modelData.results }
        Label {
            x: 690
            width: 100
            height: 56
            text: standing.modelData.score
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignRight
        }
        Well {
            anchors { right: parent.right; verticalCenter: parent.verticalCenter }
            width: 170
            height: 40

            Surface {
                width: parent.width * standing.modelData.progress
                height: parent.height
                radius: 20
                colors: [Theme.good]
            }
            Label {
                anchors.fill: parent
                text: standing.modelData.steps
                fontSize: Theme.small
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
    component Amount: Row {
        property alias icon: picture.icon
        readonly property alias label: label

        height: 76
        spacing: Theme.gap

        Picture {
            id: picture

            property string icon

            anchors.verticalCenter: parent.verticalCenter
            width: 60
            height: 60
            source: "qrc:/Engine/art/" + icon + ".svg"
        }
        Label {
            id: label

            height: parent.height
            fontSize: Theme.title
            weight: Font.ExtraBold
        }
    }
}
