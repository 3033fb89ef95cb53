import QtQuick
import Engine
import Core

PotAmountElement {
    id: pot

    readonly property alias text: amount.text
    property alias fontSize: amount.fontSize
    property alias horizontalAlignment: amount.horizontalAlignment
    property alias growsFrom: amount.pivot

    label: amount

    Label {
        id: amount

        anchors.fill: parent
        color: Theme.gold
        fontSizeMode: Text.HorizontalFit
        weight: Font.ExtraBold
    }
}
