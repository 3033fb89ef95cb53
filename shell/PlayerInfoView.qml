import QtQuick
import Engine
import Core
import Shell

PlayerInfo {
    id: info

    anchors.fill: parent
    smallInfoPanel: panel
    smallInfo_btnList: ({
        [PlayerInfo.Btn.Report]: report,
        [PlayerInfo.Btn.Friend]: friend,
        [PlayerInfo.Btn.Message]: message,
        [PlayerInfo.Btn.Kick]: kick
    })
    smallInfoPanel_textList: ({
        [PlayerInfo.Txt.Name]: name,
        [PlayerInfo.Txt.Status]: status,
        [PlayerInfo.Txt.Chip]: chip.label,
        [PlayerInfo.Txt.Man]: man.label
    })
    smallInfo_imageList: ({ [PlayerInfo.Img.Avatar]: avatar })

    PopUp {
        id: panel

        closeSeconds: 0.1
        closable: true
        cardWidth: 1080
        cardHeight: buttons.width ? 512 : 360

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

                width: parent.width
                height: 64
                fontSize: Theme.title
                weight: Font.ExtraBold
                color: Theme.gold
                elide: Text.ElideRight
            }
            Label {
                id: status

                width: parent.width
                height: 60
                color: Theme.textSoft
                elide: Text.ElideRight
            }
            Amount { id: chip; icon: "coin" }
            Amount { id: man; icon: "man" }
        }
        Row {
            id: buttons

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.gap

            Button {
                id: report

                text: "Tố cáo"
                face: Theme.quietFace
                onClicked: info.report()
            }
            Button { id: message; text: "Nhắn tin"; onClicked: info.writeMessage() }
            Button { id: friend; face: Theme.greenFace; onClicked: info.changeFriend() }
            Button { id: kick; text: "Đuổi"; face: Theme.redFace; onClicked: info.kick() }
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
