import QtQuick
import Engine
import Core

WinBannerElement {
    id: banner

    property Item over: parent // it opens around the middle of this
    property Item box          // or, for a small win, takes the place of this
    property size greatSize: Qt.size(720, 260)
    readonly property bool isSmall: grade === WinBannerElement.Plain
    readonly property bool isJackpot: grade === WinBannerElement.Jackpot
    readonly property Item spot: isSmall && box ? box : over
    readonly property point middle: visible // also when its spot moves among others
        ? parent.mapFromItem(spot.parent, spot.x + spot.width / 2, spot.y + spot.height / 2)
        : Qt.point(0, 0)

    visible: false
    z: 50
    x: middle.x - width / 2
    y: middle.y - height / 2
    width: !isSmall ? greatSize.width : box ? box.width : 460
    height: !isSmall ? greatSize.height : box ? box.height : 150
    amount: amount

    // Behind the amount, so that it can be read.
    Picture {
        anchors.centerIn: parent
        visible: banner.isJackpot
        width: 1000
        height: width
        opacity: 0.45 // what has won stays in sight
        source: "qrc:/Core/art/light.svg"
    }
    Loader {
        anchors.horizontalCenter: parent.horizontalCenter
        y: -200
        active: banner.visible && !banner.isSmall
        sourceComponent: CoinRain { width: 760 }
    }
    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 5
        colors: [Theme.panel, Theme.night]
    }
    Picture {
        id: pot

        anchors { horizontalCenter: parent.left; verticalCenter: parent.verticalCenter }
        anchors { horizontalCenterOffset: 40; verticalCenterOffset: -20 }
        visible: banner.isJackpot
        width: parent.height + 20
        height: width
        source: "qrc:/Core/art/jackpot.svg"
    }
    Label {
        anchors { left: amount.left; right: parent.right }
        y: banner.isSmall ? 6 : 10
        height: parent.height * 0.42
        text: banner.text
        color: banner.isJackpot ? Theme.goldLight : Theme.text
        fontSize: banner.isSmall ? Theme.body : 60
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: amount

        anchors { left: banner.isJackpot ? pot.right : parent.left; right: parent.right }
        anchors { bottom: parent.bottom; margins: 8 }
        height: parent.height * 0.55
        color: Theme.gold
        fontSize: banner.isSmall ? Theme.title : 84
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
    }
}
