pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Table
import Chess

ChessTable {
    id: table

    width: 1706
    height: 960
    felt: frame.felt
    seats: frame.seats
    board: board
    card: card
    guests: guests

    readonly property int amounts: isReplay ? SeatElement.Plain : SeatElement.Full
    readonly property real besideBoard: 20 + blackTaken.width / 2 // the middle of all that is at the left

    // Pieces that have been taken lie in it.
    component Tray: Element {
        anchor: Qt.point(0, 0)
        pivot: Qt.point(0, 0)
        width: table.western ? 340 : 388
        height: 184

        WoodTray { anchors { fill: parent; margins: -8 } }
    }
    // A player's clock beside his face, and his rank beside his plate.
    component Standing: Item {
        id: standing

        property int slot
        readonly property bool isRunning: table.clocks.running === slot

        x: 1338
        y: (slot === 0) !== table.seenFromBlack ? 764 : 160
        width: 142
        height: 184

        Behavior on y { // goes with the seats
            SequentialAnimation {
                NumberAnimation { target: standing; property: "opacity"; to: 0; duration: 150 }
                PropertyAction {}
                NumberAnimation { target: standing; property: "opacity"; to: 1; duration: 250 }
            }
        }

        Surface {
            visible: table.clocks.texts[standing.slot]
                     && (table.ranks[standing.slot] || table.clocks.running >= 0)
            width: parent.width
            height: 70
            radius: 20
            line: standing.isRunning ? Theme.gold : Theme.panelLine
            lineWidth: standing.isRunning ? 4 : 2
            colors: [Theme.panelDark, Theme.night]

            Label {
                anchors.centerIn: parent
                text: table.clocks.texts[standing.slot]
                color: standing.isRunning ? Theme.gold : Theme.text
                fontSize: Theme.heading
                weight: Font.ExtraBold
            }
        }
        Label {
            anchors { bottom: parent.bottom; right: parent.right; rightMargin: 8 }
            height: 82
            text: table.ranks[standing.slot] ?? ""
            color: Theme.textSoft
            fontSize: Theme.small
            horizontalAlignment: Text.AlignRight
        }
    }
    component ActionButton: Button {
        property int row
        property int side // of two in a row: -1 or 1

        x: table.besideBoard - width / 2 + side * 87
        y: 421 + row * Theme.touch
        width: side ? 166 : 300
        face: Theme.quietFace
    }
    component Key: IconButton {
        property string key

        onClicked: table.replay.press(key)
    }

    TableFrame {
        id: frame

        table: table
        backdrop: "qrc:/Chess/art/room.svg"
        tableTop: ""
        felt.prepared: 0
        seats.hasNumberedAvatars: true
        hasChat: !table.isReplay
        hasOwnCorner: false
        remarksAtRight: table.western && table.inMatch // where the button to start has been
        remarkAt: remarksAtRight ? 372 : 442
        remarkMargin: 30
        remarkRoom: remarksAtRight ? 250 : 1040
        newsRoom { parent: frame; x: 1341; y: 636; width: 357 } // below the launcher
        leavingNotice { width: 250; height: 92; fontSize: Theme.small } // beside the board
        waitingNotice { x: 1362; y: 372; width: 312; height: 92 } // where the button to start will stand
        rules: table.western
               ? "Mỗi bên có 16 quân. Ai chiếu bí Vua của đối thủ thì thắng.\n"
                 + "• Chạm vào quân cờ để xem các nước đi, rồi chạm vào ô có chấm; hoặc kéo quân đến đó.\n"
                 + "• Nhập thành: Vua đi hai ô về phía Xe, nếu Vua và Xe đó chưa đi lần nào.\n"
                 + "• Tốt đến hàng cuối được phong Hậu, Xe, Tượng hoặc Mã.\n"
                 + "• Hết nước đi mà không bị chiếu thì hòa.\n"
                 + "• Hết giờ thì thua. Hòa khi hai bên cùng chạm Cầu hòa, thế cờ lặp lại 3 lần, đi mãi không "
                 + "ăn quân, hoặc không đủ quân để chiếu bí."
               : "Mỗi bên có 16 quân. Ai chiếu bí Tướng của đối thủ thì thắng.\n"
                 + "• Chạm vào quân cờ để xem các nước đi, rồi chạm vào điểm có chấm; hoặc kéo quân đến đó.\n"
                 + "• Không được để lộ mặt Tướng (cùng cột, ở giữa không có quân).\n"
                 + "• Hết nước đi thì thua. Không được chiếu mãi.\n"
                 + "• Cờ Úp: quân úp đi theo vị trí đang đứng, đi xong thì lật lên.\n"
                 + "• Hết giờ thì thua. Hòa khi hai bên cùng chạm Cầu hòa, thế cờ lặp lại 3 lần, đi mãi không "
                 + "ăn quân, hoặc không đủ quân để chiếu bí."
        spots: [
            { at: Qt.point(1588, 120), side: -1, fan: Qt.point(0, 0), room: 0, amounts: table.amounts },
            { at: Qt.point(1588, 724), side: -1, fan: Qt.point(0, 0), room: 0, amounts: table.amounts }
        ]

        Picture {
            anchors.centerIn: parent
            width: table.western ? 956 : 862
            height: 956
            source: `qrc:/Chess/art/board_${table.western ? "western" : "chinese"}.svg`
        }
        Tray { id: blackTaken; place: Qt.point(20, 560) }
        Tray { id: redTaken; place: Qt.point(20, 16) }
        Corners {
            Label {
                x: 24
                y: 116
                height: 76
                text: table.limits
                color: Theme.textSoft
                fontSize: Theme.small
            }
        }
        ChessBoard {
            id: board

            anchors.centerIn: parent
            z: 1 // pieces fly over all that lies beside it
            width: table.western ? 912 : 846
            height: table.western ? 912 : 940
            squares: table.western
            redTaken: redTaken
            blackTaken: blackTaken
        }
        Standing { slot: 0 }
        Standing { slot: 1 }

        // Between both players, where nothing else can be tapped before it comes: it stakes Gold.
        MoveButton {
            x: 1353
            y: 372
            width: 330
            visible: table.canStart
            enabled: !table.moving
            text: "Bắt đầu"
            face: Theme.greenFace
            onClicked: table.startMatch()
        }
        // Each has a place of its own, so that none moves under a finger. In a match nothing stands where he
        // could just have got up or sat down.
        ActionButton {
            row: 0
            visible: !table.isReplay && !table.inMatch
            text: "Ván đã chơi"
            onClicked: table.openHistory()
        }
        ActionButton {
            readonly property bool hasSeat: table.seated || table.mode.waits

            row: 1
            visible: !table.isReplay && !table.inMatch
            enabled: !table.mode.asks
            text: hasSeat ? "Đứng dậy" : "Ngồi vào bàn"
            stakes: !hasSeat // the owner may begin at once
            onClicked: table.changeClientMode(hasSeat ? 0 : 1)
        }
        ActionButton {
            row: 2
            side: -1
            visible: table.inMatch
            enabled: !table.offersDraw
            text: "Cầu hòa"
            stakes: true // it can't be taken back
            onClicked: table.offerDraw()
        }
        ActionButton {
            row: 2
            visible: table.canInvite && !table.isReplay
            text: "Mời đối thủ"
            face: Theme.greenFace
            onClicked: table.invite()
        }
        ActionButton {
            row: 2
            side: 1
            visible: table.inMatch
            enabled: !table.surrenders
            text: "Xin hàng"
            face: Theme.redFace
            onClicked: card.open("surrender")
        }
        Grid {
            x: table.besideBoard - width / 2
            y: 475
            visible: table.isReplay
            columns: 3

            Key { key: "pre"; icon: "arrow_left"; everyTap: true }
            Key {
                key: table.replay.running ? "pause" : "play"
                icon: key
                face: Theme.greenFace
            }
            Key { key: "next"; icon: "arrow_right"; everyTap: true }
            Key { key: "first"; icon: "first" }
            IconButton { icon: "info"; onClicked: card.open("story") }
            Key { key: "last"; icon: "last" }
        }
    }

    ChessGuestsView {
        id: guests

        readonly property bool isNeeded: table.canInvite

        onIsNeededChanged: {
            if (!isNeeded)
                guests.close()
        }
    }
    MatchOutcome { table: table }
    ChessCard { id: card; table: table }
}
