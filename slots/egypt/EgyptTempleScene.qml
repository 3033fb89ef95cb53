pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Shell
import Windows
import Slots

EgyptTemple {
    id: game

    readonly property bool isFree: freeSpins > 0
    readonly property real controlsShown: eggs.visible ? 0 : 1 // they would look out above its panel

    width: 1706
    height: 960
    cells: cells
    winLines: lines
    banner: banner
    won: won.value
    ticker: ticker.text
    redBlack: eggs

    Backdrop { id: wall; source: "qrc:/Slots/egypt/art/temple.svg" }
    Item { id: ground; anchors.fill: parent }
    Corners {
        outermost: 46

        Row {
            x: 32
            opacity: game.controlsShown
            spacing: Theme.gap

            IconButton {
                icon: "back"
                enabled: game.mayLeave
                onClicked: game.playing ? game.close() : game.openBets()
            }
            ChipPlate { y: 18 }
        }
        Row {
            anchors { right: parent.right; rightMargin: 32 }
            opacity: game.controlsShown

            IconButton { icon: "help"; onClicked: guide.visible = true }
            IconButton { icon: "history"; onClicked: history.visible = true }
            IconButton { icon: "trophy"; onClicked: honours.visible = true }
            IconButton { icon: "settings"; onClicked: game.openSettings() }
        }
    }
    SlotTicker { id: ticker; x: 40; y: 100; width: 1146 }
    NewsRoom {
        readonly property bool inCorner: game.covered || gates.visible

        x: eggs.visible ? 1250 : inCorner ? 1296 : 40 // within the golden line of the panel
        y: eggs.visible ? 34 : inCorner ? 8 : 108
        width: inCorner ? 400 : 1146
        height: inCorner ? 88 : 76
        beside: eggs
    }
    Item {
        id: board

        x: 40
        y: 154
        width: 1146
        height: 652

        Picture { anchors.fill: parent; source: "qrc:/Slots/egypt/art/board.svg" }
        CurtainCells { id: cells; x: 32; y: 32; art: "qrc:/Slots/egypt/art"; symbols: 7 }
        WinLinesElement { id: lines; anchors.fill: cells; cells: cells }
    }
    Row {
        id: figures

        x: 40
        y: 824
        opacity: game.controlsShown
        spacing: Theme.gap

        component Figure: SlotFigure { width: (1146 - (game.isFree ? 3 : 2) * Theme.gap) / (game.isFree ? 4 : 3) }

        Figure {
            caption: game.trial ? "Cược thử mỗi dòng" : "Cược mỗi dòng"
            text: game.bet.toLocaleString(Qt.locale("en"), "f", 0)
        }
        Figure { caption: "Tổng cược"; text: game.totalStake; isOff: game.isFree }
        Figure { id: won; caption: game.trial ? "Thắng thử" : "Thắng" }
        Figure {
            visible: game.isFree
            caption: "Lượt miễn phí"
            text: "Bạn Còn : " + game.freeSpins
            colors: [Theme.greenFace[2], Theme.night]
        }
    }
    Column {
        x: 1210
        y: 154
        width: 360
        spacing: Theme.gap

        PotPlate { width: 360; game: game }
        Button {
            width: 360
            text: "Chọn dòng: " + game.playedLines.length
            face: Theme.quietFace
            enabled: game.mayChooseLines
            onClicked: {
                game.editLines()
                picker.open()
            }
        }
        AutoButton {
            visible: !game.trial
            width: 360
            game: game
        }
        Button {
            visible: game.trial
            width: 360
            text: "Chơi thật"
            face: Theme.greenFace
            enabled: !game.playing
            onClicked: game.openBets()
        }
        SpinButton { x: 10; width: 340; game: game }
    }
    // He who may go on sees beside it what the next spin costs.
    Item {
        id: great

        x: game.playing ? 32 : figures.x + won.x - 8
        y: 770
        width: game.playing ? 1162 : won.width + 16
        height: 184
    }
    WinBanner { id: banner; over: great; box: won; ground: ground }
    PopUp {
        id: picker

        closable: true
        cardWidth: 1180
        cardHeight: 884
        title: "Chọn dòng"

        LineButtons { width: parent.width; lines: game.draft }
        Button {
            id: save

            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            enabled: game.draft.count > 0
            text: "Lưu"
            face: Theme.greenFace
            onClicked: {
                game.saveLines()
                picker.close()
            }
        }
        Label {
            anchors { left: save.right; right: parent.right; top: save.top; bottom: save.bottom }
            anchors.leftMargin: Theme.padding
            visible: !save.enabled
            text: "Hãy chọn ít nhất một dòng"
            color: Theme.goldLight
            wrapMode: Text.Wrap
        }
    }
    PayTablePage { id: guide; backdrop: wall.source; game: game }
    HistoryPage { id: history; backdrop: wall.source; game: game.code }
    HonoursPage { id: honours; backdrop: wall.source; honours: game.honours }
    TempleBets {
        id: gates

        game: game
        onChosen: cells.shuffle()
    }
    RedBlackView { id: eggs }
}
