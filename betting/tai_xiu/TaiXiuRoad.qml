pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core

// The sides that won, the newest at the right. A tap on one tells its dice.
Item {
    id: strip

    signal picked(int fromNewest)

    height: 96

    Surface {
        anchors.fill: parent
        radius: height / 2
        line: Theme.panelLine
        lineWidth: 2
        colors: [Theme.night, Theme.panelDark]
    }
    Row {
        id: road

        readonly property real share: Math.min(60, (strip.width - 84) / TaiXiuRoom.road.length)

        anchors { right: parent.right; rightMargin: 52 }

        Repeater {
            model: TaiXiuRoom.road

            ButtonElement {
                id: dot

                required property int index
                required property int modelData
                readonly property bool isTai: modelData === TaiXiuRoom.Tai
                readonly property var face: isTai ? Theme.redFace : Theme.greenFace

                width: road.share
                height: strip.height
                onClicked: strip.picked(TaiXiuRoom.road.length - 1 - index)

                Surface {
                    anchors.centerIn: parent
                    width: Math.min(52, road.share - 4)
                    height: width
                    radius: width / 2
                    line: dot.face[0]
                    lineWidth: 3
                    colors: dot.isTai ? dot.face.slice(1, 3) : dot.face.slice(0, 2)
                }
                Label {
                    anchors.fill: parent
                    text: dot.isTai ? "T" : "X"
                    color: dot.face[4]
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
            }
        }
    }
    Surface {
        id: marker

        anchors { verticalCenter: parent.verticalCenter; right: parent.right; rightMargin: 22 }
        width: 22
        height: 22
        radius: 11
        colors: [Theme.goldLight, Theme.gold]

        SequentialAnimation {
            running: strip.visible
            loops: Animation.Infinite

            NumberAnimation { target: marker; property: "scale"; from: 0.8; to: 1.4; duration: 200 }
            NumberAnimation { target: marker; property: "scale"; from: 1.4; to: 0.8; duration: 200 }
        }
    }
}
