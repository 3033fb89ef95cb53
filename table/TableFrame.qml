import QtQuick
import Engine
import Core
import Shell
import Table

// What every table shows around its game: the felt with its seats, and the ways out of it.
Item {
    id: frame

    required property SeatedTable table
    required property var spots
    property string rules
    property string backdrop: `qrc:/Table/art/ground_${table.cloth}.svg` // stretched to fill the window
    property string tableTop: `qrc:/Table/art/table_${table.cloth}.svg` // on which the players sit
    property bool hasSuits: true // on its cloth
    property alias felt: felt
    property alias seats: seats
    property alias card: felt.card
    property alias chips: chips
    property alias leavingNotice: leavingNotice
    property alias waitingNotice: waitingNotice
    property alias newsRoom: newsRoom
    property int remarkAt: 574 // from the top
    property bool remarksAtRight: false
    property int remarkMargin: corner // there
    property int remarkRoom: 1040 // of its text, before it takes two lines
    property bool hasOwnCorner: true // where another player sits for who only watches
    property int watchingAt: width / 2 // clear of that player's cards
    property int bannerAt: 236 // from the top, between the player there and the cards
    property int countdownAt: 480 // its middle
    property int countdownSize: Theme.display
    property int bandRoom: 1100 // for either, between the cards of others
    property bool hasChat: true
    default property alias content: felt.data // what lies on it
    property alias overlay: overlay.data // over all of it, below the rules

    readonly property int corner: 12

    component Notice: Surface {
        id: sign

        property alias text: notice.text
        property alias fontSize: notice.fontSize
        property int longest: 1040 // a refusal may go on

        visible: text
        width: Math.min(notice.implicitWidth, longest) + 2 * Theme.padding
        height: notice.implicitWidth > longest ? 92 : 76
        radius: Theme.radius
        line: Theme.gold
        lineWidth: 3
        colors: [Theme.panel, Theme.panelDark]

        Label {
            id: notice

            anchors.centerIn: parent
            width: Math.min(implicitWidth, sign.longest, sign.width - Theme.gap)
            height: sign.height
            fontSizeMode: Text.Fit
            maximumLineCount: 2
            elide: Text.ElideRight
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }

    anchors.fill: parent

    WindowFill {
        Picture { anchors.fill: parent; source: frame.backdrop }
    }
    Picture { anchors.fill: parent; source: frame.tableTop }
    Picture {
        visible: frame.hasSuits && frame.tableTop
        x: 690
        y: 420
        width: 326
        height: 64
        source: "qrc:/Table/art/suits.svg"
    }
    Item { id: ground; anchors.fill: parent }
    Felt {
        id: felt

        anchors.fill: parent
        card: Card {}
    }
    ChipFlights { id: chips; anchors.fill: parent }
    FlyingCoins { id: coins; parent: ground; anchors.fill: parent }
    Seats {
        id: seats

        anchors.fill: parent
        spots: frame.spots
        ground: ground
        coins: coins
        onPressed: seat => frame.table.showPlayerInfo(seat)
    }
    Corners {
        outermost: frame.corner

        NewsRoom { // over the title
            id: newsRoom

            visible: !leavingNotice.visible
            x: 120
            y: 6
            width: 400
            height: 88
        }
        Row {
            x: frame.corner
            y: frame.corner

            IconButton {
                icon: "back"
                // Who taps it again wants to go all the more.
                text: frame.table.leaving.registered ? "Ở lại" : ""
                stakes: frame.table.leaving.registered
                enabled: !frame.table.leaving.underWay
                mirrored: frame.table.leaving.registered // a tap takes that back
                face: frame.table.leaving.registered ? Theme.redFace : Theme.quietFace
                onClicked: frame.table.goBack()
            }
            Label {
                visible: !leavingNotice.visible
                height: Theme.touch
                text: frame.table.title
                color: Theme.gold
                weight: Font.ExtraBold
            }
        }
        Notice {
            id: leavingNotice // beside its button, in place of the title

            x: frame.corner + Theme.touch
            y: frame.corner + (Theme.touch - height) / 2
            text: frame.table.leaving.notice.text
        }
        Row {
            anchors { right: parent.right; top: parent.top; margins: frame.corner }

            IconButton { icon: "help"; onClicked: help.open() }
            IconButton {
                visible: frame.hasChat
                icon: "chat"
                onClicked: frame.table.showChatBox()
            }
            IconButton { icon: "settings"; onClicked: frame.table.openSettingPanel() }
        }
    }
    Band {
        anchors.horizontalCenter: parent.horizontalCenter
        y: frame.countdownAt - height / 2
        room: frame.bandRoom
        text: frame.table.countdown.text
        longest: "CHUẨN BỊ"
        fontSize: frame.countdownSize
    }
    Band {
        anchors.horizontalCenter: parent.horizontalCenter
        y: frame.bannerAt
        room: frame.bandRoom
        text: frame.table.alone ? "" : frame.table.banner.text
    }
    Notice {
        anchors { bottom: parent.bottom; bottomMargin: 4 }
        x: frame.watchingAt - width / 2
        text: frame.table.watches && frame.hasOwnCorner ? "Bạn đang xem" : ""
    }
    Notice {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 574
        line: Theme.panelLine
        text: frame.table.loading ? "Đang tải bàn chơi…" : ""
    }
    Notice {
        id: waitingNotice

        x: (parent.width - width) / 2
        y: 450 - height / 2 // over the suits that are drawn on the felt
        line: Theme.panelLine
        text: frame.table.alone && !frame.table.remark.text ? "Đang chờ người chơi khác…" : ""
    }
    Notice {
        readonly property real room: parent.width - width

        x: frame.remarksAtRight ? room - frame.remarkMargin : room / 2
        y: frame.remarkAt
        longest: frame.remarkRoom
        text: frame.table.remark.text
    }
    WindowFill {
        parent: ground // behind cards and plates

        Confetti {
            id: confetti

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            width: 900

            Connections {
                target: frame.table
                function onWon() { confetti.burst(90) }
            }
        }
    }
    Item { id: overlay; anchors.fill: parent }
    PopUp {
        id: help

        closable: true
        cardWidth: 1180
        cardHeight: Math.min(800, rules.contentHeight + 2 * Theme.padding + 84)
        title: "Luật chơi"

        RuleList { id: rules; anchors.fill: parent; text: frame.rules }
    }
}
