pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell
import Windows
import Slots

// What surrounds the reels of a slot that fills the screen: its controls, figures and pages. It makes
// way while something else fills the screen.
Item {
    id: stage

    required property LineSlot game
    property SlotBonus bonus // in a panel, above and below which the controls would look out
    property string backdrop
    property string frame    // lies behind the reels
    property string lights   // on it, brighter while it plays
    property alias won: won.value
    property alias banner: banner
    property alias ticker: ticker.text
    property alias betPicker: bets
    property alias lineChooser: lines
    default property alias content: machine.data
    readonly property bool away: game.away || (bonus?.visible ?? false)

    anchors.fill: parent

    component Part: Item {
        id: part

        property point away // where it goes, fading, for some windows reach as far

        opacity: stage.away ? 0 : 1
        transform: Translate {
            x: stage.away ? part.away.x : 0
            y: stage.away ? part.away.y : 0

            Behavior on x { NumberAnimation { duration: 350; easing.type: Easing.OutQuad } }
            Behavior on y { NumberAnimation { duration: 350; easing.type: Easing.OutQuad } }
        }

        Behavior on opacity { NumberAnimation { duration: 350 } }
    }
    component Choice: ButtonElement {
        id: choice

        property string caption
        property string text

        width: 300
        height: 116

        SlotFigure {
            caption: choice.caption
            captionColor: choice.enabled ? Theme.text : Theme.textSoft
            text: choice.text
            line: choice.enabled ? Theme.goldLight : Theme.offFace[0]
            colors: choice.enabled ? [Theme.panelLine, Theme.panelDark] : Theme.offFace.slice(1, 4)
        }
        Picture {
            anchors { right: parent.right; bottom: parent.bottom; margins: 20 }
            visible: choice.enabled
            width: 30
            height: 30
            source: "qrc:/Engine/art/icons/menu.svg"
        }
    }

    Backdrop { source: stage.backdrop }
    Item { id: ground; anchors.fill: parent }
    Part {
        id: machine

        away: Qt.point(-1800, 0)
        width: 1706
        height: 960

        Picture { x: 213; y: 148; width: 1280; height: 660; source: stage.frame }
        Picture {
            id: lamps

            x: 213
            y: 148
            width: 1280
            height: 660
            source: stage.lights

            SequentialAnimation on opacity {
                running: stage.game.playing
                loops: Animation.Infinite
                onStopped: lamps.opacity = 0.5

                NumberAnimation { from: 0.2; to: 1; duration: 260 }
                NumberAnimation { from: 1; to: 0.2; duration: 260 }
            }
        }
    }
    Corners {
        outermost: 22

        Part {
            away: Qt.point(0, -300)
            anchors.fill: parent

            IconButton {
                x: 8
                icon: "back"
                enabled: stage.game.mayLeave
                onClicked: stage.game.close()
            }
            ChipPlate { x: 120; y: 18 }
            IconButton {
                x: 394
                icon: "plus"
                face: Theme.greenFace
                enabled: !stage.game.playing
                onClicked: stage.game.openRecharge()
            }
            Row {
                anchors { right: parent.right; rightMargin: 8 }

                IconButton { icon: "help"; onClicked: payTable.visible = true }
                IconButton { icon: "history"; onClicked: history.visible = true }
                IconButton { icon: "trophy"; onClicked: honours.visible = true }
                IconButton { icon: "chat"; onClicked: stage.game.openChat() }
                IconButton { icon: "settings"; onClicked: stage.game.openSettings() }
            }
        }
    }
    Part {
        away: Qt.point(0, -300)

        PotPlate { x: 603; y: 6; game: stage.game }
        SlotTicker { id: ticker; x: 303; y: 106; width: 1100 }
    }
    // Over the ticker, or in the corner that pages and bonuses leave free.
    NewsRoom {
        readonly property bool inCorner: stage.game.covered
        readonly property bool inPanel: stage.bonus?.visible ?? false // within its golden line

        x: inPanel ? 1250 : inCorner ? 1296 : 303
        y: inPanel ? 34 : inCorner ? 8 : 108
        width: inCorner ? 400 : 1100
        height: inCorner ? 88 : 82
        beside: stage.bonus
    }
    // Between its buttons the launcher of the floating games finds room.
    Part {
        away: Qt.point(1800, 0)
        x: 1500
        y: 180

        AutoButton {
            width: 198
            height: 116
            visible: !stage.game.trial
            game: stage.game
            enabled: stage.game.autoSpin || (!stage.game.playing && !stage.game.ending && stage.game.canSpin)
        }
        Button {
            y: 124
            width: 198
            height: 116
            visible: !stage.game.trial
            text: "Chơi thử"
            face: Theme.quietFace
            enabled: !stage.game.playing
            onClicked: stage.game.changeTrial()
        }
        // In the place of both: he is to see that he doesn't play for Gold yet.
        ButtonElement {
            id: real

            width: 198
            height: 240
            visible: stage.game.trial
            enabled: !stage.game.playing
            stakes: true // from now on
            onClicked: stage.game.changeTrial()

            Face {
                id: body

                anchors { fill: parent; topMargin: 8; bottomMargin: 6 }
                colors: real.enabled ? Theme.greenFace : Theme.offFace
                pressed: real.touch.pressed
            }
            Picture {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 98 + body.sunk
                opacity: real.enabled ? 1 : 0.5
                width: 104
                height: 104
                source: "qrc:/Engine/art/coin.svg"
            }
            Label {
                x: 12
                y: 28 + body.sunk
                width: parent.width - 24
                height: 60
                text: "Chơi thật"
                color: body.colors[4]
                fontSize: 38
                weight: Font.ExtraBold
                fontSizeMode: Text.HorizontalFit
                horizontalAlignment: Text.AlignHCenter
            }
        }
        SpinButton { x: -12; y: 516; game: stage.game }
    }
    Part {
        away: Qt.point(0, 300)
        x: 229
        y: 824
        width: 1248
        height: 130

        Row {
            spacing: Theme.gap

            Choice {
                caption: stage.game.trial ? "Cược thử mỗi dòng" : "Cược mỗi dòng"
                text: stage.game.bet.toLocaleString(Qt.locale("en"), "f", 0)
                enabled: !stage.game.playing
                onClicked: stage.game.openBets()
            }
            Choice {
                caption: "Số dòng"
                text: stage.game.playedLines.length
                enabled: !stage.game.playing && stage.game.mayChooseLines
                onClicked: lines.open()
            }
            SlotFigure { caption: "Tổng cược"; text: stage.game.totalStake; isOff: stage.game.freeSpins > 0 }
            SlotFigure { id: won; caption: stage.game.trial ? "Thắng thử" : "Thắng" }
        }
    }
    Part {
        away: Qt.point(-1800, 0)
        x: 10
        y: 300
        visible: stage.game.freeSpins > 0

        Surface {
            width: 200
            height: 170
            radius: Theme.radius
            line: Theme.greenFace[0]
            lineWidth: 5
            colors: [Theme.greenFace[2], Theme.night]

            Label {
                width: parent.width
                height: 66
                text: "Lượt miễn phí"
                fontSize: Theme.small
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                y: 56
                width: parent.width
                height: 100
                text: stage.game.freeSpins
                color: Theme.goldLight
                fontSize: 80
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
    Part {
        away: Qt.point(-1800, 0)
        width: 1706
        height: 960

        // Below the reels, over what can't be used while it plays. Who may go on sees what the next spin costs.
        Item {
            id: great

            readonly property bool isWide: stage.game.playing && banner.grade === WinBannerElement.Jackpot

            x: isWide ? 221 : stage.game.playing ? 849 : 1169
            y: 768
            width: 1485 - x
            height: 186
        }
        WinBanner { id: banner; over: great; box: won; ground: ground }
    }
    PayTablePage { id: payTable; backdrop: stage.backdrop; game: stage.game }
    HistoryPage { id: history; backdrop: stage.backdrop; game: stage.game.code }
    HonoursPage { id: honours; backdrop: stage.backdrop; honours: stage.game.honours }
    LineChooser { id: lines; lines: stage.game.lines }
    BetPicker { id: bets; game: stage.game }
}
