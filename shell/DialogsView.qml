import QtQuick
import Engine
import Shell

Dialogs {
    id: dialogs

    anchors.fill: parent
    loadingGojList: ({
        [Dialogs.Goj.ErrorDialog]: error,
        [Dialogs.Goj.DisconnectPanel]: disconnected,
        [Dialogs.Goj.Question]: question,
        [Dialogs.Goj.VersionDialog]: version
    })
    ldTextList: ({
        [Dialogs.Txt.Error]: error.label,
        [Dialogs.Txt.Question]: question.label,
        [Dialogs.Txt.Version]: version.label
    })
    ldBtns: ({
        [Dialogs.Btn.Confirm]: confirm,
        [Dialogs.Btn.Update]: update,
        [Dialogs.Btn.Later]: later
    })
    panelProcessing: processing

    MessageCard {
        id: version

        title: update.visible ? "Phiên bản mới" : "Bảo trì"

        Button { id: later; text: "Để sau"; face: Theme.quietFace; onClicked: version.close() }
        Button { id: update; text: "Cập nhật" }
    }
    MessageCard {
        id: question

        Button { text: "Để sau"; face: Theme.quietFace; onClicked: question.close() }
        Button { id: confirm; text: "Đồng ý" }
    }
    MessageCard {
        id: error

        Button { text: "Đóng"; onClicked: error.close() }
    }
    MessageCard {
        id: disconnected

        title: "Mất kết nối"
        label.text: "Kết nối tới máy chủ đã bị gián đoạn.\nVui lòng đăng nhập lại để chơi tiếp."

        Button { text: "Đăng nhập lại"; onClicked: dialogs.showDisconnectPanel(false) }
    }
    Element {
        id: processing

        anchors.fill: parent
        visible: false

        Dimmer {}
        Spinner { anchors.centerIn: parent }
    }
}
