import QtQuick
import Engine
import Core

PotAmountElement {
    id: pot

    readonly property alias text: amount.text
    property alias fontSize: amount.fontSize
    property alias horizontalAlignment: amount.horizontalAlignment
    property point growsFrom: Qt.point(0.5, 0.5)

    label: amount

    Label {
        id: amount

        x: (parent.width - width) * pot.growsFrom.x
        width: parent.width / pot.growth // it grows into the rest
        height: parent.height
        pivot: pot.growsFrom
        color: Theme.gold
        fontSizeMode: Text.HorizontalFit
        weight: Font.ExtraBold
    }
}
