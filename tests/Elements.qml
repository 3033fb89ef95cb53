pragma ComponentBehavior: Bound

import QtQuick
import Engine

// Every element of the engine on one screen.
Element {
    width: 1706
    height: 960

    WindowFill {
        Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
    }

    Column {
        x: 48; y: 24
        spacing: 6

        Row {
            spacing: 28

            IconButton { icon: "back" }
            Avatar {
                y: 8
                width: 96; height: 96
                source: "qrc:/Core/art/avatars/avatar_3.svg"
                Badge { objectName: "badge"; x: 68; y: -14; text: "12" }
            }
            Label {
                height: 108
                text: "Nguyễn Ngọc Ẩn"
                color: Theme.gold
                fontSize: Theme.title
                weight: Font.ExtraBold
            }
        }
        ToggleGroup {
            objectName: "tabs"
            width: 700; height: 108

            Row {
                spacing: 12

                Tab { text: "Thẻ cào"; checked: true }
                Tab { text: "Lịch sử" }
                Tab { text: "Đổi thưởng" }
            }
        }
        InputField {
            objectName: "name"
            width: 700
            placeholder: "Tên tài khoản"
            letters: /[A-Za-z0-9_]*/
            maxLength: 12
        }
        InputField {
            objectName: "password"
            width: 700
            placeholder: "Mật khẩu"
            password: true
        }
        Row {
            spacing: 24

            DropDown {
                objectName: "games"
                width: 420
                options: ["Tất cả", "Tiến lên miền Nam", "Phỏm", "Mậu binh", "Xì tố", "Cờ tướng",
                          "Tài xỉu", "Bầu cua"]
            }
            Toggle { objectName: "remember"; text: "Ghi nhớ"; checked: true }
        }
        Row {
            spacing: 16

            Slider { id: bet; objectName: "bet"; width: 560 }
            Label { height: 108; text: bet.value * 100 + " K"; color: Theme.gold }
        }
        Element {
            id: graph

            readonly property var sums: [20, 60, 45, 110, 50, 75, 30, 65]

            width: 700; height: 90
            clip: true

            Repeater {
                model: 7

                Line {
                    required property int index

                    anchor: Qt.point(0, 0)
                    color: graph.sums[index] < graph.sums[index + 1] ? Theme.good : Theme.gold
                    Component.onCompleted: draw(Qt.point(100 * index, graph.sums[index]),
                                                Qt.point(100 * index + 100, graph.sums[index + 1]))
                }
            }
        }
        Row {
            leftPadding: 12; topPadding: 20
            spacing: 40

            Repeater {
                model: [{ mirrored: true }, { tint: Theme.good }, { filled: 0.6 },
                        { fill: Picture.FromBottom, filled: 0.6 },
                        { fill: Picture.Ring, filled: 0.7 }]

                Picture {
                    required property var modelData

                    width: 96; height: 96
                    source: "qrc:/Engine/art/coin.svg"
                    Component.onCompleted: Object.assign(this, modelData)
                }
            }
        }
    }

    Panel {
        objectName: "panel"
        x: 850; y: 50
        width: 800; height: 610
        title: "Bảng xếp hạng"
        closable: true

        ScrollList {
            objectName: "list"
            anchors.fill: parent
            spacing: 8
            model: 30
            delegate: Surface {
                id: row

                required property int index

                width: ListView.view.width - 16
                height: 96
                radius: 16
                colors: index % 2 ? [Theme.panelDark] : [Theme.panel]

                Label { x: 24; height: 96; text: row.index + 1; color: Theme.gold }
                Label { x: 100; height: 96; text: "Trần Thị Mỹ Duyên" }
                Label { x: row.width - width - 24; height: 96; text: "1,250 K" }
            }
        }
    }
    Row {
        x: 850; y: 690
        spacing: 16

        Button { objectName: "play"; text: "Chơi ngay" }
        Button { face: Theme.greenFace; text: "Sẵn sàng" }
        Button { face: Theme.redFace; text: "Úp" }
    }
    Row {
        x: 850; y: 812
        spacing: 16

        Button { face: Theme.quietFace; text: "Để sau" }
        Button { objectName: "spent"; text: "Hết lượt"; enabled: false }
        Label { objectName: "rules"; height: 108 }
    }
    Spinner { x: 1530; y: 790 }
    DatePicker { objectName: "date" }
}
