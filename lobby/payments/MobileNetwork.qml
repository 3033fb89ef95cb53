import QtQuick
import Engine

// A mobile network among others, of which one is chosen. Its code decides its logo and its colour.
ButtonElement {
    id: network

    required property string code
    required property string name
    property bool chosen
    property string otherLogo // for networks that have none of their own
    property color otherColor: Theme.text

    readonly property bool isKnown: /^(VTT|VNP|VMS)$/.test(code)
    readonly property string logo: isKnown ? code.toLowerCase() : otherLogo

    implicitWidth: 260
    implicitHeight: 132
    enabled: !chosen

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: network.chosen ? Theme.gold : Theme.panelLine
        lineWidth: network.chosen ? 5 : 3
        colors: network.touch.pressed ? [Theme.panelDark] : [Theme.night, Theme.panelDark]
    }
    Picture {
        id: picture

        anchors { left: parent.left; leftMargin: 16; verticalCenter: parent.verticalCenter }
        width: 84
        height: 84
        source: network.logo ? "qrc:/Lobby/art/networks/" + network.logo + ".svg" : ""
    }
    Label {
        anchors { left: picture.right; right: parent.right; leftMargin: 12; rightMargin: 12 }
        height: parent.height
        text: network.name
        color: ({ VTT: Theme.networkOrange, VNP: Theme.networkBlue, VMS: Theme.networkRed })[network.code]
               ?? network.otherColor
        weight: Font.ExtraBold
        fontSizeMode: Text.Fit
        wrapMode: Text.Wrap
        maximumLineCount: 2
        elide: Text.ElideRight
    }
}
