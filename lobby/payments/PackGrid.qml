pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Lobby

// Packs of Gold with their prices.
Item {
    id: grid

    required property OfferPage page
    property bool sells: true // or the packs can only be looked at

    signal chosen(var pack)
    signal appeared(Element pack)

    function sum(pack) { return Number(pack.gold.replace(/\D/g, "")) }
    // In three steps, among the others.
    function heapOf(pack) {
        const smaller = Array.from(page.offers).filter(other => sum(other) < sum(pack)).length
        return ["few", "stack", "chest"][Math.floor(3 * smaller / page.offers.length)]
    }

    anchors { fill: parent; margins: -20; bottomMargin: 0 } // their shadows have room

    GridView {
        id: packs

        anchors.fill: parent
        cellWidth: width / 3
        cellHeight: Math.min(380, height / 2)
        clip: true
        model: grid.page.offers
        delegate: ButtonElement {
            id: pack

            required property int index
            required property var modelData

            width: packs.cellWidth
            height: packs.cellHeight
            enabled: grid.sells
            onClicked: grid.chosen(modelData)
            Component.onCompleted: if (!packs.moving) grid.appeared(pack)

            Plate {
                anchors { fill: parent; margins: 20 }

                Picture {
                    anchors { horizontalCenter: parent.horizontalCenter }
                    anchors { top: parent.top; topMargin: 20; bottom: gold.top }
                    width: height * 1.25
                    source: `qrc:/Engine/art/coin_${grid.heapOf(pack.modelData)}.svg`
                }
                Label {
                    id: gold

                    anchors { left: parent.left; right: parent.right; bottom: price.top }
                    anchors { leftMargin: 20; rightMargin: 20 }
                    height: 76
                    text: pack.modelData.gold
                    color: Theme.gold
                    fontSize: Theme.title
                    fontSizeMode: Text.HorizontalFit
                    flatLines: 1
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
                Face {
                    id: price

                    anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
                    anchors.margins: 20
                    height: 84
                    colors: grid.sells ? Theme.greenFace : Theme.offFace
                    pressed: pack.touch.pressed

                    Label {
                        anchors.fill: parent
                        anchors { topMargin: price.sunk; bottomMargin: price.edge }
                        text: pack.modelData.price
                        flatLines: 1
                        color: price.colors[4]
                        weight: Font.ExtraBold
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
        }
    }
    CutEdges { view: packs }
    ListState {
        visible: !packs.count
        isEmpty: true
        request: grid.page.request
        text: "Chưa có gói nạp nào"
    }
}
