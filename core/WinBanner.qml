import QtQuick
import Engine
import Core

WinBannerElement {
    id: banner

    required property Item over // a great win takes the place of this, never of what has won
    property Item box: over     // a small one of this
    required property Item ground // light and coins are seen behind the game, below all that it shows
    readonly property bool isSmall: grade === WinBannerElement.Plain
    readonly property Item spot: isSmall ? box : over
    readonly property point corner: visible // also when its spot moves among others
        ? parent.mapFromItem(spot.parent, spot.x, spot.y) : Qt.point(0, 0)

    visible: false
    z: 50
    x: corner.x
    y: corner.y
    width: spot.width
    height: spot.height
    amount: isSmall ? small : plate.amount
    sum: plate.sum
    touch.draggable: true // takes the taps for what lies below

    // What it stands for gives way, or its old figure would show through.
    Binding {
        target: banner.box
        property: "opacity"
        value: 0
        when: banner.visible && banner.isSmall
    }
    Item {
        parent: banner.ground
        anchors.centerIn: parent
        visible: banner.visible && banner.shines

        // Painted small: in its full size it would hold up the very frame of the win.
        Picture {
            anchors.centerIn: parent
            width: 380
            height: 260
            scale: 5
            source: "qrc:/Core/art/win_light.svg"
        }
        WindowFill {
            CoinRain { y: -80; width: parent.width; rate: banner.counts ? 30 : 0 }
        }
    }
    WinPlate {
        id: plate

        anchors.fill: parent
        visible: !banner.isSmall
        word: banner.text
        whole: banner.whole
        hasPot: banner.grade === WinBannerElement.Jackpot
    }
    Surface {
        anchors.fill: parent
        visible: banner.isSmall
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 5
        colors: [Theme.panel, Theme.night]

        Label {
            y: 12
            width: parent.width
            height: parent.height * 0.36
            text: banner.text
            fontSize: Math.min(Theme.body, height)
            weight: Font.ExtraBold
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: small

            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 8 }
            height: parent.height * 0.5
            color: Theme.gold
            fontSize: Theme.title
            weight: Font.ExtraBold
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
