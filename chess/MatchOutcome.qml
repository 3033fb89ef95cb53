pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Chess

// How the match has ended for the player: his king rises, falls, or meets the other one.
Item {
    id: effect

    required property ChessTable table
    readonly property string outcome: table.inMatch ? "" : table.outcome.text
    property real progress

    component King: Picture {
        property bool isOwn
        readonly property string side:
            effect.table.seenFromBlack === isOwn ? "black" : effect.table.western ? "white" : "red"

        width: 260
        height: 260
        source: `qrc:/Chess/art/${effect.table.western ? "western" : "chinese"}/${side}_king.svg`
    }

    anchors.centerIn: parent
    visible: outcome
    width: 720
    height: 400

    NumberAnimation on progress {
        running: effect.visible
        from: 0
        to: 1
        duration: 700
        easing.type: effect.outcome === "won" ? Easing.OutBack : Easing.OutBounce
    }
    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: effect.outcome === "won" ? Theme.gold : Theme.panelLine
        lineWidth: 4
        colors: [Theme.panel, Theme.night]
    }
    King {
        x: effect.outcome === "drawn" ? 80 + 100 * (effect.progress - 1) : 230
        y: 20
        isOwn: true
        scale: effect.outcome === "won" ? 0.6 + 0.5 * effect.progress : 1
        rotation: effect.outcome === "lost" ? 78 * effect.progress : 0
    }
    King {
        x: 380 + 100 * (1 - effect.progress)
        y: 20
        visible: effect.outcome === "drawn"
    }
    Label {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom }
        height: 120
        text: ({ won: "THẮNG", lost: "THUA", drawn: "HÒA" })[effect.outcome] ?? ""
        color: effect.outcome === "won" ? Theme.gold : Theme.text
        fontSize: 72
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
}
