import QtQuick
import Engine
import Shell

JackpotNotice {
    anchors.fill: parent
    highlight: Theme.gold
    banner: banner
    pot: pot
    notice: notice

    Element {
        id: banner

        anchor: Qt.point(0.5, 1)
        pivot: Qt.point(0.5, 1)
        place: Qt.point(0, 300)
        width: 1240
        height: 148
        visible: false

        Plate { anchors { fill: parent; topMargin: -60 } }
        Picture {
            id: pot

            x: -48
            y: 4
            width: 208
            height: 208
            source: "qrc:/Shell/art/jackpot.svg"

            SequentialAnimation on rotation {
                running: banner.visible
                loops: Animation.Infinite

                NumberAnimation { to: 9; duration: 160; easing.type: Easing.InOutSine }
                NumberAnimation { to: -9; duration: 320; easing.type: Easing.InOutSine }
                NumberAnimation { to: 0; duration: 160; easing.type: Easing.InOutSine }
                PauseAnimation { duration: 500 }
            }
        }
        Label {
            id: notice

            anchors { fill: parent; leftMargin: 170; rightMargin: Theme.padding }
            anchors.bottomMargin: Theme.gap
            horizontalAlignment: Text.AlignHCenter
            fontSizeMode: Text.HorizontalFit
        }
    }
}
