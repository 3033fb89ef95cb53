import QtQuick
import Engine

// Every element of the engine on one screen.
Element {
    id: scene

    width: 1706
    height: 960

    WindowFill {
        Rectangle {
            anchors.fill: parent
            gradient: Gradient {
                GradientStop { position: 0; color: Theme.roomLight }
                GradientStop { position: 1; color: Theme.night }
            }
        }
    }

    Label {
        x: 48; y: 24; height: 72
        text: "Sảnh trò chơi"
        color: Theme.gold
        fontSize: Theme.title
        weight: Font.ExtraBold
    }

    Column {
        x: 48; y: 110
        spacing: 8

        ToggleGroup {
            objectName: "tabs"
            width: 560; height: 108

            Row {
                spacing: 12
                Tab { text: "Thẻ cào"; checked: true }
                Tab { text: "Lịch sử" }
                Tab { text: "Đổi thưởng" }
            }
        }
        InputField { objectName: "name"; width: 700; placeholder: "Tên tài khoản"; letters: /[A-Za-z0-9_]*/; maxLength: 12 }
        InputField { objectName: "password"; width: 700; placeholder: "Mật khẩu"; password: true }
        Row {
            spacing: 12
            DropDown { objectName: "games"; width: 420; options: ["Tất cả", "Tiến lên miền Nam", "Phỏm", "Mậu binh", "Xì tố", "Cờ tướng", "Tài xỉu", "Bầu cua"] }
            Toggle { objectName: "remember"; text: "Ghi nhớ"; checked: true }
        }
        Row {
            spacing: 12
            Slider { objectName: "bet"; width: 520 }
            Label { objectName: "betText"; height: 108; color: Theme.gold; text: "5,000" }
        }
        Row {
            spacing: 40
            leftPadding: 12; topPadding: 16
            Avatar { source: scene.coin; Badge { x: 84; y: -12; text: "12" } }
            Picture { objectName: "mirrored"; width: 120; height: 120; source: scene.coin; mirrored: true }
            Picture { objectName: "tinted"; width: 120; height: 120; source: scene.coin; tint: Theme.good }
            Picture { objectName: "ring"; width: 120; height: 120; source: scene.coin; fill: Picture.Ring; filled: 0.7 }
            Picture { objectName: "bar"; width: 120; height: 120; source: scene.coin; filled: 0.6 }
        }
    }

    readonly property string coin: Qt.resolvedUrl("coin.svg").toString().replace("file://", "")

    Panel {
        objectName: "panel"
        x: 850; y: 60
        width: 790; height: 600
        title: "Bảng xếp hạng"
        closable: true

        ScrollList {
            objectName: "list"
            anchors.fill: parent
            spacing: 8
            model: 30
            delegate: Rectangle {
                id: row

                required property int index

                width: ListView.view.width - 16
                height: 96
                radius: 16
                color: index % 2 ? Theme.panelDark : Theme.panel

                Label { x: 24; height: 96; text: row.index + 1; color: Theme.gold }
                Label { x: 100; height: 96; text: "Nguyễn Thị Ngọc Ẩn" }
                Label { anchors.right: parent.right; anchors.rightMargin: 24; height: 96; text: "1,250 K"; color: Theme.textSoft }
            }
        }
    }
    Row {
        x: 850; y: 690
        spacing: 16
        Button { objectName: "gold"; text: "Chơi ngay" }
        Button { face: Button.Green; text: "Sẵn sàng" }
        Button { face: Button.Red; text: "Úp bỏ" }
    }
    Row {
        x: 850; y: 810
        spacing: 16
        Button { face: Button.Quiet; text: "Để sau" }
        Button { objectName: "disabled"; text: "Hết lượt"; enabled: false }
        Label { objectName: "rich"; height: 108; width: 300 }
    }
    Spinner { x: 1550; y: 790 }
    Line { objectName: "line" }
    Line { objectName: "line2"; color: Theme.feltLight }
    DatePicker { objectName: "date" }
}
