import QtQuick
import Engine
import Core
import Shell

ReportPanel {
    id: report

    anchors.fill: parent
    panel: panel
    caption: caption
    name: name
    field: field
    send: send

    PopUp {
        id: panel

        closeSeconds: 0.1
        closable: true
        cardWidth: 1080
        cardHeight: title ? 648 : 564

        Row {
            height: 80
            spacing: Theme.gap

            Label { id: caption; height: parent.height; color: Theme.textSoft }
            Label {
                id: name

                height: parent.height
                fontSize: Theme.heading
                weight: Font.ExtraBold
                color: Theme.gold
                flatLines: 1
            }
        }
        InputField {
            id: field

            objectName: "reportText"

            anchors { left: parent.left; right: parent.right; bottom: send.top }
            anchors.bottomMargin: Theme.gap
            height: 284
            wrapMode: TextInput.Wrap
            placeholder: "Nhập nội dung"
        }
        Button {
            id: send

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            onClicked: report.submit()
        }
    }
}
