import QtQuick
import Engine
import Core
import Shell
import Windows

// The card of a floating game: dragged by any place that is no control, with its tools at the top
// and the player's balance. What it plays lies in its middle.
Panel {
    id: frame

    required property FloatingGame game
    property string guide
    property Item guidePage: help // or one of the game's own
    property alias historyShares: history.shares
    property alias historyTitles: history.titles
    property alias historyColumns: history.columns
    property alias historySums: history.sums
    property alias historyNone: history.none
    property bool hasHistory: true
    property string balance: MoneyManager.shownChips
    readonly property alias balanceLabel: balanceLabel // what is won flies there
    readonly property alias purse: purse
    readonly property alias behind: behind // the light of a great win
    property alias tools: tools.data // beside the others at the top
    readonly property Shortcuts windows: game.parent as Shortcuts // among which it lies

    anchors.fill: parent
    title: game.title
    closable: !game.covered && (!windows || windows.front === game)
    UIDrag.carries: frame.game
    UIDrag.alone: true
    UIDrag.keeps: frame.closeButton
    UIDrag.onRaised: frame.windows?.findFront()
    onCloseClicked: game.close()

    Item { id: behind; parent: frame; z: -1; anchors.fill: parent }
    Row {
        id: tools

        parent: frame
        x: 8
        y: 8

        IconButton { icon: "help"; onClicked: frame.guidePage.visible = true }
        IconButton { visible: frame.hasHistory; icon: "history"; onClicked: history.visible = true }
    }
    Row {
        id: purse

        parent: frame
        transformOrigin: Item.Right
        anchors { right: parent.right; top: parent.top; rightMargin: 88; topMargin: 32 }
        spacing: 8

        Picture { width: 48; height: 48; source: "qrc:/Engine/art/coin.svg" }
        Label {
            id: balanceLabel

            height: 48
            text: frame.balance
            color: Theme.gold
            weight: Font.ExtraBold
        }
    }
    WindowPage {
        id: help

        parent: frame
        title: "Luật chơi"

        RuleList {
            anchors { fill: parent; leftMargin: Theme.gap; rightMargin: Theme.gap }
            text: frame.guide
            fontSize: 30
        }
    }
    HistoryPage { id: history; parent: frame; game: frame.game.code }
}
