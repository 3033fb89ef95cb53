import QtQuick
import Engine
import Core

WinBannerElement {
    id: banner

    visible: false
    z: 50
    width: grade === WinBannerElement.Plain ? 460 : 720
    height: grade === WinBannerElement.Plain ? 150 : 260
    amount: amount

    // Behind the amount, so that it can be read.
    Loader {
        anchors.horizontalCenter: parent.horizontalCenter
        y: -200
        active: banner.visible && banner.grade !== WinBannerElement.Plain
        sourceComponent: CoinRain { width: 760 }
    }
    Loader {
        anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.top; bottomMargin: -50 }
        active: banner.visible && banner.grade === WinBannerElement.Jackpot
        sourceComponent: Picture {
            width: 240
            height: 240
            source: "qrc:/Core/art/jackpot.svg"

            Picture {
                z: -1
                anchors.centerIn: parent
                width: 720
                height: 720
                source: "qrc:/Core/art/light.svg"

                NumberAnimation on rotation { from: 0; to: 360; duration: 12000; loops: Animation.Infinite }
            }
        }
    }
    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 5
        colors: [Theme.panel, Theme.night]
    }
    Label {
        y: 10
        width: parent.width
        height: parent.height * 0.42
        text: banner.text
        color: banner.grade === WinBannerElement.Jackpot ? Theme.goldLight : Theme.text
        fontSize: banner.grade === WinBannerElement.Plain ? Theme.body : Theme.title
        weight: Font.ExtraBold
        fontSizeMode: Text.HorizontalFit
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: amount

        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: parent.height * 0.6
        color: Theme.gold
        fontSize: banner.grade === WinBannerElement.Plain ? Theme.title : 84
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
