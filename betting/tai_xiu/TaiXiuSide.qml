import QtQuick
import Engine
import Core
import Betting

// One of the two sides: what lies there, and the button that bets on it.
Item {
    id: area

    required property int side
    required property TaiXiu game
    readonly property bool isTai: side === TaiXiuRoom.Tai
    readonly property bool chosen: game.pad.side === side
    readonly property bool won: game.bowl.winner === side
    readonly property string outcome: game.outcomeSide === side ? game.outcome.text : ""

    width: 424
    height: 554

    function refresh() {
        pot.text = TaiXiuRoom.pot(side)
        players.text = TaiXiuRoom.players(side)
    }

    Component.onCompleted: refresh()

    Connections {
        target: TaiXiuRoom
        function onPotsChanged() { area.refresh() }
        function onChanged() { area.refresh() }
    }
    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: area.won || area.chosen ? Theme.gold : Theme.panelLine
        lineWidth: area.won || area.chosen ? 6 : 2
        // The felt is lit at its top alone, or nobody reads in the sun what stands on it.
        colors: area.isTai ? [Theme.redFace[2], Theme.redFace[3], Theme.night]
                           : [Theme.feltLight, Theme.felt, Theme.felt, Theme.felt, Theme.night]
    }
    Label {
        id: name

        anchors.horizontalCenter: parent.horizontalCenter
        y: 28
        height: 112
        text: area.isTai ? "TÀI" : "XỈU"
        color: area.won ? Theme.goldLight : Theme.gold
        fontSize: 92
        weight: Font.ExtraBold

        Pulse { item: name; running: area.won }
    }
    Label {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 128
        height: 44
        text: area.isTai ? "11 – 18 điểm" : "3 – 10 điểm"
        color: Theme.textSoft
    }
    Label {
        id: pot

        anchors.horizontalCenter: parent.horizontalCenter
        y: 178
        height: 72
        color: Theme.text
        fontSize: 60
        weight: Font.ExtraBold
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: 252
        spacing: 10

        Picture { width: 44; height: 44; source: "qrc:/Engine/art/icons/player.svg" }
        Label { id: players; height: 44; color: Theme.textSoft; fontSize: 34 }
    }
    Surface {
        anchors { left: parent.left; right: parent.right; margins: 24 }
        y: 180
        height: 120
        visible: area.outcome
        radius: height / 2
        line: Theme.text
        lineWidth: 4
        colors: area.outcome.startsWith("+") ? Theme.greenFace.slice(2, 4) : [Theme.panel, Theme.night]

        Label {
            anchors { fill: parent; leftMargin: Theme.padding; rightMargin: Theme.padding }
            text: area.outcome
            fontSize: 72
            fontSizeMode: Text.HorizontalFit
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Well {
        anchors { left: parent.left; right: parent.right; margins: 24 }
        y: 318
        height: 92

        Label {
            anchors { fill: parent; leftMargin: 20 }
            text: "Bạn đặt"
            color: Theme.textSoft
        }
        Column {
            anchors { verticalCenter: parent.verticalCenter; right: parent.right; rightMargin: 20 }

            Label {
                anchors.right: parent.right
                height: sent.visible ? 46 : 92
                text: area.game.stakes[area.side]
                color: Theme.gold
                fontSize: Theme.heading
                weight: Font.ExtraBold
            }
            Label {
                id: sent

                anchors.right: parent.right
                height: 40
                visible: text
                text: area.game.sent[area.side]
                opacity: 0.6
                weight: Font.ExtraBold
            }
        }
    }
    Button {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 18 }
        objectName: area.isTai ? "betTai" : "betXiu"
        height: 112
        visible: !area.chosen
        enabled: TaiXiuRoom.phase === TaiXiuRoom.Bet
        text: "ĐẶT CƯỢC"
        fontSize: Theme.heading
        onClicked: area.game.choose(area.side)
    }
    Well {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 24 }
        height: 100
        visible: area.chosen

        Label {
            anchors.fill: parent
            text: area.game.pad.text
            color: Theme.gold
            fontSize: Theme.title
            weight: Font.ExtraBold
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
