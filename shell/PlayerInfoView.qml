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
    achievement: achievement
    trophy: trophy
    story: story.label

    PopUp {
        id: panel

        closeSeconds: 0.1
        closable: true
        cardWidth: 1080
        // Room for all boards: the card stands still when his records arrive.
        cardHeight: (info.mode === PlayerInfo.Mode.Me ? 360 : 512) + (info.hasRecords ? 208 : 0)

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

                width: parent.width - (info.hasRecords ? trophies.width : 0)
                height: 64
                fontSize: Theme.title
                weight: Font.ExtraBold
                color: Theme.gold
                flatLines: 1
            }
            Label {
                id: status

                visible: text
                width: name.width
                height: 60
                color: Theme.textSoft
                flatLines: 1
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
            model: info.trophies
            delegate: ButtonElement {
                id: trophyButton

                required property int index
                required property string modelData

                width: Theme.touch
                height: Theme.touch
                onClicked: info.showAchievement(index)

                Avatar {
                    anchors.centerIn: parent
                    width: 80
                    height: 80
                    source: trophyButton.modelData
                }
            }
        }
        Spinner {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 340
            visible: info.hasRecords && info.isAwaited
        }
        Column {
            anchors { left: parent.left; right: parent.right; margins: 16 }
            y: 288

            Item {
                visible: info.standings.length
                width: parent.width
                height: 40

                Heading { x: 690; width: 100; text: "Điểm"; horizontalAlignment: Text.AlignRight }
                Heading { anchors.right: parent.right; width: 170; text: "Kinh nghiệm" }
            }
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
                width: info.hasRecords ? 256 : implicitWidth // for its longest text
                text: info.hasRecords ? (info.isFriend ? "Hủy Kết bạn" : "Kết bạn")
                                      : info.isFriend ? "Xóa bạn" : "Thêm bạn"
                face: info.isFriend ? Theme.quietFace : Theme.greenFace
                enabled: info.isKnown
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

    PopUp {
        id: achievement

        closable: true
        cardWidth: 880
        cardHeight: 340

        Avatar {
            id: trophy

            anchors.verticalCenter: parent.verticalCenter
            x: 16
            width: 180
            height: 180
        }
        ScrollText {
            id: story

            anchors { fill: parent; leftMargin: 240 }
        }
    }

    component Heading: Label {
        height: 40
        color: Theme.textSoft
        fontSize: Theme.small
        horizontalAlignment: Text.AlignHCenter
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
                x: 4
                y: 4
                visible: standing.modelData.progress
                width: Math.max(height, (parent.width - 8) * standing.modelData.progress)
                height: parent.height - 8
                radius: height / 2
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
