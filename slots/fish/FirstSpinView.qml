pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Slots

FirstSpinElement {
    id: guide

    required property Fish game
    required property SlotStage stage
    // What to tap, what is said about it and where, and the arrow between them.
    readonly property var now: [
        { target: Qt.rect(229, 824, 300, 116), text: "Chạm vào đây để chọn mức cược",
          bubble: Qt.point(60, 590), arrow: Qt.point(334, 716), turn: 0 },
        { target: Qt.rect(249, 286, 1208, 320), text: "Chọn mức cược mỗi dòng",
          bubble: Qt.point(493, 806), arrow: Qt.point(808, 622), turn: 180 },
        { target: Qt.rect(545, 824, 300, 116), text: "Chạm vào đây để chọn các dòng",
          bubble: Qt.point(376, 590), arrow: Qt.point(650, 716), turn: 0 },
        { target: Qt.rect(861, 708, 267, 108), text: hasAllLines() ? "Chạm vào số để bỏ bớt dòng,\nhoặc chạm vào đây để tiếp tục"
                               : "Chọn tất cả: dễ trúng hơn,\nnhưng cược cũng cao hơn",
          bubble: Qt.point(210, 824), arrow: Qt.point(950, 824), turn: 180 },
        { target: Qt.rect(1488, 696, 212, 224), text: "Xong rồi! Chạm để quay nào",
          bubble: Qt.point(640, 600), arrow: Qt.point(1376, 758), turn: -90 }
    ][step]

    function hasAllLines() { return game.lines.count === game.lines.states.length }

    width: 1706
    height: 960
    z: 5

    Connections {
        target: guide.game
        function onBetsOpened() { guide.advance(FirstSpinElement.Step.ChooseBet) }
        function onPlayingChanged() {
            if (guide.game.playing)
                guide.advance(FirstSpinElement.Step.Done)
        }
    }
    Connections {
        target: guide.stage.betPicker
        function onClosed() {
            guide.advance(guide.game.mayChooseLines ? FirstSpinElement.Step.OpenLines
                                                    : FirstSpinElement.Step.Spin)
        }
    }
    Connections {
        target: guide.stage.lineChooser
        function onVisibleChanged() { guide.advance(FirstSpinElement.Step.ChooseLines) }
        function onClosed() { guide.advance(FirstSpinElement.Step.Spin) }
    }
    Connections {
        target: guide.game.lines
        enabled: guide.visible && guide.step === FirstSpinElement.Step.ChooseLines
        function onChanged() {
            if (guide.hasAllLines())
                guide.stage.lineChooser.close()
        }
    }
    Surface {
        x: guide.now.target.x - 10
        y: guide.now.target.y - 10
        width: guide.now.target.width + 20
        height: guide.now.target.height + 20
        radius: guide.step === FirstSpinElement.Step.Spin ? width / 2 : 34
        line: Theme.goldLight
        lineWidth: 8
        colors: [Theme.clear]
    }
    Picture {
        id: arrow

        x: guide.now.arrow.x
        y: guide.now.arrow.y
        width: 90
        height: 100
        rotation: guide.now.turn
        source: "qrc:/Slots/fish/art/arrow.svg"

        SequentialAnimation on scale {
            running: guide.visible
            loops: Animation.Infinite

            NumberAnimation { from: 0.8; to: 1.05; duration: 400; easing.type: Easing.InOutQuad }
            NumberAnimation { from: 1.05; to: 0.8; duration: 400; easing.type: Easing.InOutQuad }
        }
    }
    Surface {
        x: guide.now.bubble.x
        y: guide.now.bubble.y
        width: 720
        height: 120
        radius: 40
        line: Theme.gold
        lineWidth: 5
        colors: [Theme.panel, Theme.night]

        Picture { x: 10; y: -20; width: 140; height: 140; source: "qrc:/Slots/fish/art/4.svg" }
        Label {
            x: 156
            width: parent.width - 180
            height: parent.height
            text: guide.now.text
            fontSize: 32
            weight: Font.Bold
            wrapMode: Text.Wrap
        }
    }
}
