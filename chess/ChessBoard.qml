pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Chess

ChessBoardElement {
    id: board

    property bool squares // or lines that cross
    readonly property var lights: ({
        from: Theme.gold, to: Theme.gold, chosen: Theme.good, check: Theme.bad
    })

    component Mark: Surface {
        required property var modelData

        x: modelData.x - width / 2
        y: modelData.y - height / 2
        height: width
        radius: board.squares ? 10 : width / 2
    }

    piece: ChessPiece {
        width: board.cell * 0.97
        height: width
    }

    Repeater {
        model: board.marks

        Mark {
            id: mark

            readonly property bool isLanding: modelData.kind === "landing" // beside the board
            readonly property bool isChosen: modelData.kind === "chosen"
            readonly property real size: ({ from: 0.6, check: 1.16 })[modelData.kind] ?? 1.12

            z: -1
            width: isLanding ? 68 : board.cell * (board.squares ? 1.04 : size)
            radius: board.squares && !isLanding ? 10 : width / 2
            opacity: isLanding ? 0.5 : board.squares && modelData.kind === "from" ? 0.6 : 0.85
            // Gold alone is lost on the wood, and a chosen square among light ones.
            line: isLanding || board.squares ? Theme.textOnGold : Theme.text
            lineWidth: isLanding ? 3 : !board.squares ? 4 : isChosen ? 6 : 0
            colors: [board.lights[modelData.kind] ?? Theme.clear]

            SequentialAnimation on opacity {
                running: mark.modelData.kind === "check"
                loops: 6

                NumberAnimation { from: 1; to: 0.35; duration: 250 }
                NumberAnimation { from: 0.35; to: 1; duration: 250 }
            }
        }
    }
    Repeater {
        model: board.targets

        Mark {
            id: target

            readonly property bool isPrey: modelData.kind === "prey"

            z: 0.5 // on what stands there, below what moves
            width: board.cell * (isPrey ? 1.02 : 0.32)
            radius: isPrey && board.squares ? 10 : width / 2
            line: isPrey ? Theme.bad : Theme.text
            lineWidth: isPrey ? 7 : 3
            colors: [isPrey ? Theme.clear : Theme.greenFace[4]]

            Surface { // red alone doesn't tell everybody
                visible: target.isPrey
                width: board.cell * 0.26
                height: width
                radius: width / 2
                line: Theme.text
                lineWidth: 3
                colors: [Theme.greenFace[4]]
            }
        }
    }
    Repeater {
        model: board.checks

        Badge {
            required property var modelData

            z: 0.6 // on what is lit there
            x: modelData.x + board.cell * 0.35 - width / 2
            y: modelData.y - board.cell * 0.35 - height / 2
            scale: board.cell / 90
            text: "!"
            face: [Theme.bad, Theme.redFace[2], Theme.redFace[3], Theme.night, Theme.text]
        }
    }
}
