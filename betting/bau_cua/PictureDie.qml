import QtQuick
import Engine
import Betting

PictureDieElement {
    id: die

    width: 118
    height: 118

    Surface {
        anchors { fill: parent; topMargin: 10; bottomMargin: -8 }
        radius: 28
        colors: [Theme.goldDark, Theme.textOnGold]
    }
    Surface {
        anchors.fill: parent
        radius: 28
        line: Theme.text
        lineWidth: 3
        colors: [Theme.text, Theme.goldLight]
    }
    FacePicture { anchors { fill: parent; margins: 9 } face: die.face }
}
