pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Windows
import Slots

ThreeByThree {
    id: game

    function paysTwoOfFirst(symbols) {
        return symbols.length > 0 && /^2 = /m.test(symbols[0].text)
    }

    width: 1076
    height: 760
    place: Qt.point(0, -25)
    visible: false
    cells: reels
    winLines: lines
    banner: banner
    won: won.value
    fast: fast
    onPastSpinsTold: pastSpins.visible = game.visible // or he has closed it meanwhile

    SlotWindow {
        id: frame

        slot: game
        hint: "Ba hình giống nhau trên một dòng là thắng."
              + (game.paysTwoOfFirst(game.payTable) ? " Hai heo vàng cũng thắng." : "")
        hasHistory: false
        tools: IconButton {
            icon: "history"
            enabled: game.mayAskPastSpins
            onClicked: game.askPastSpins()
        }

        Picture {
            width: 600
            height: 612
            source: "qrc:/Slots/three_by_three/art/frame.svg"
        }
        SlotReels {
            id: reels

            x: 50
            y: 60
            columns: 3
            cell: Qt.size(164, 164)
            gap: 4
            speed: 2000
            pauses: [0.3, 0.35, 0.35, 0.35]
            hurried: fast.checked
            art: "qrc:/Slots/three_by_three/art"
            symbols: 6
        }
        WinLines {
            id: lines

            x: 27
            y: 60
            width: 546
            height: 492
            game: game
            cells: reels
            // Each side begins with the lines that leave its upper row.
            leftSide: [0, 3, 5, 6, 9, 1, 8, 10, 4, 2]
            rightSide: [7, 13, 15, 11, 17, 14, 16, 19, 12, 18]
        }
        // Who may go on sees what the next spin costs.
        Item { id: great; x: 612; y: -8; width: 408; height: game.playing ? 236 : 112 }
        WinBanner { id: banner; over: great; box: won; ground: frame.behind }

        Column {
            id: controls

            x: 620
            width: parent.width - x
            spacing: 8

            PotPlate { width: parent.width; height: 96; game: game }
            Row {
                spacing: 8

                component Half: SlotFigure { width: (controls.width - 8) / 2 }

                Half { caption: "Tổng cược"; text: game.totalStake }
                Half { id: won; caption: "Thắng" }
            }
            BetLevelButtons {
                mayChoose: !game.playing
                levels: game.levels
                buttonWidth: (controls.width - 16) / 3
            }
            Row {
                spacing: 16

                Button {
                    width: controls.width - fast.width - 16
                    text: game.lines.count + " dòng"
                    face: Theme.quietFace
                    enabled: !game.playing
                    onClicked: chooser.visible = true
                }
                Toggle { id: fast; text: "Nhanh" }
            }
            Row {
                spacing: 8

                AutoButton {
                    anchors.verticalCenter: parent.verticalCenter
                    width: controls.width - spin.width - 8
                    game: game
                    enabled: game.autoSpin || (game.mayAutoSpin && !game.ending)
                }
                SpinButton { id: spin; width: 150; game: game }
            }
        }
        WindowPage {
            id: chooser

            parent: game
            title: "Chọn dòng"
            mayClose: game.lines.count > 0
            onKeptOpen: fading.restart()

            LineButtons { width: parent.width; lines: game.lines }
            Surface {
                id: hint

                anchors.right: parent.right
                y: 12 - Theme.touch // beside the title
                width: 540
                height: 84
                opacity: 0
                visible: opacity > 0
                radius: Theme.radius
                line: Theme.gold
                lineWidth: 4
                colors: [Theme.panel, Theme.night]

                Label {
                    anchors.fill: parent
                    text: "Hãy chọn ít nhất một dòng"
                    horizontalAlignment: Text.AlignHCenter
                }
                NumberAnimation {
                    id: fading

                    target: hint
                    property: "opacity"
                    from: 1
                    to: 0
                    duration: 2000
                }
            }
        }
        TablePage {
            id: pastSpins

            parent: game
            title: "Lịch sử"
            titles: ["Lượt", "Thời gian", "Cược", "Thắng", "Kết quả"]
            shares: [0.12, 0.32, 0.16, 0.2, 0.2]
            sums: [2, 3, 4]
            rows: game.pastSpins
            none: "Bạn chưa quay lượt nào"
        }
    }
}
