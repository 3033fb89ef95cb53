import QtQuick
import Engine

DatePickerElement {
    id: picker

    readonly property int thisYear: new Date().getFullYear()

    onOpened: (day, month, year) => {
        days.turnTo(day)
        months.turnTo(month)
        years.turnTo(year)
    }

    Rectangle {
        anchors.fill: parent
        color: Theme.dim
    }
    Panel {
        anchors.centerIn: parent
        width: 860
        height: 760
        title: "Chọn ngày"
        closable: true
        onCloseClicked: picker.close()

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: Theme.gap

            Wheel { id: days; caption: "Ngày"; first: 1; last: 31 }
            Wheel { id: months; caption: "Tháng"; first: 1; last: 12 }
            Wheel { id: years; caption: "Năm"; first: picker.thisYear - 9; last: picker.thisYear }
        }
        Button {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            text: "Đồng ý"
            onClicked: picker.pick(days.value, months.value, years.value)
        }
    }
}
