import QtQuick
import Engine
import Core
import Lobby

RechargePanel {
    id: recharge

    anchors.fill: parent
    cover: cover

    ServiceFrame {
        panel: recharge
        foot: 0
        title: "Nạp Gold"
        tools: ServiceTabs { panel: recharge }

        ListState {
            request: recharge.tabList
            isEmpty: !recharge.tabs.length
            text: "Chưa có cách nạp nào"
        }
        GiftCodePageView {}
        SmsPage {
            id: sms

            key: "SMS"
            width: parent.width
            height: parent.height

            PackGrid { page: sms; onChosen: pack => sms.writeSms(pack.number, pack.text) }
        }
        SmsPlusPage {
            id: smsPlus

            key: "SMS+"
            home: Qt.point(140, 0)
            width: parent.width - 280
            height: parent.height

            NetworkList { x: -280; height: parent.height; choice: smsPlus.networks }
            PackGrid {
                page: smsPlus
                onChosen: pack => smsPlus.writeSms(pack.number, pack.text)
                onAppeared: pack => smsPlus.shake(pack)
            }
        }
        CardPageView {}
        StorePage {
            id: store

            key: "IAP"
            width: parent.width
            height: parent.height

            PackGrid {
                anchors.bottomMargin: restore.height + 24 + Theme.gap
                page: store
                sells: !store.isBuying
                onChosen: pack => store.buy(pack.productId)
            }
            Button {
                id: restore

                anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
                anchors.bottomMargin: 24 // phones have their own bar there
                visible: !store.isBuying
                text: "Khôi phục giao dịch"
                face: Theme.quietFace
                onClicked: store.restorePurchases()
            }
            Label {
                anchors { left: parent.left; right: parent.right; verticalCenter: restore.verticalCenter }
                height: restore.height
                visible: store.isBuying
                text: "Đang xử lý giao dịch. Xong là Gold được cộng ngay."
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
    WindowFill {
        id: cover

        visible: false
        touch.draggable: true

        Rectangle { anchors.fill: parent; color: Theme.night }
    }
}
