pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Shell

RechargePanel {
    id: recharge

    anchors.fill: parent
    panel: panel
    bar: bar
    store: store
    waiting: waiting
    cover: cover

    Element {
        id: panel

        anchors.fill: parent
        visible: false
        opacity: 0

        WindowFill {
            touch.draggable: true

            Picture { anchors.fill: parent; source: "qrc:/Engine/art/backdrop.svg" }
            Rectangle { anchors.fill: parent; color: Theme.dim }
        }
        Element {
            id: store

            width: parent.width
            height: parent.height
            place: Qt.point(1500, 0)

            GridView {
                id: packs

                anchors { fill: parent; topMargin: 152; leftMargin: 64; rightMargin: 64 }
                cellWidth: width / 3
                cellHeight: 380
                clip: true
                model: recharge.packs
                delegate: ButtonElement {
                    id: pack

                    required property int index
                    required property var modelData

                    width: packs.cellWidth
                    height: packs.cellHeight
                    onClicked: recharge.buyChipIAP(modelData.productId)

                    Plate {
                        anchors { fill: parent; margins: 20 }

                        Picture {
                            anchors { horizontalCenter: parent.horizontalCenter; bottom: gold.top }
                            width: height * 1.25
                            height: 100 + 8 * Math.min(pack.index, 5)
                            source: "qrc:/Engine/art/coin_stack.svg"
                        }
                        Label {
                            id: gold

                            anchors { left: parent.left; right: parent.right; bottom: price.top }
                            height: 76
                            text: pack.modelData.gold + " Gold"
                            color: Theme.gold
                            fontSize: Theme.title
                            weight: Font.ExtraBold
                            horizontalAlignment: Text.AlignHCenter
                        }
                        Face {
                            id: price

                            anchors { left: gold.left; right: gold.right; bottom: parent.bottom }
                            anchors.margins: 20
                            height: 84
                            colors: Theme.greenFace
                            pressed: pack.touch.pressed

                            Label {
                                anchors.fill: parent
                                anchors { topMargin: price.sunk; bottomMargin: price.edge }
                                text: pack.modelData.price + " VND"
                                weight: Font.ExtraBold
                                horizontalAlignment: Text.AlignHCenter
                            }
                        }
                    }
                }
            }
            Spinner {
                id: waiting

                anchors.centerIn: parent
            }
        }
        Element {
            id: bar

            width: parent.width
            height: 144
            anchor: Qt.point(0.5, 1)
            pivot: Qt.point(0.5, 1)
            place: Qt.point(0, 160)

            Label {
                anchors { fill: parent; leftMargin: 84 }
                text: "Nạp Gold"
                color: Theme.gold
                fontSize: Theme.title
                weight: Font.ExtraBold
            }
            Row {
                anchors { right: parent.right; verticalCenter: parent.verticalCenter }
                anchors.rightMargin: 64
                spacing: Theme.padding

                Button {
                    text: "Khôi phục giao dịch"
                    face: Theme.quietFace
                    onClicked: recharge.restorePurchases()
                }
                IconButton {
                    icon: "close"
                    face: Theme.redFace
                    onClicked: recharge.openRecharge(false)
                }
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
