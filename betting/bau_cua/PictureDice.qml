import QtQuick
import Engine
import Betting

PictureDiceElement {
    id: bowl

    width: 380
    height: 380
    dish: dish
    cover: cover
    dice: ({
        [PictureDiceElement.Die.Left]: left,
        [PictureDiceElement.Die.Right]: right,
        [PictureDiceElement.Die.Front]: front
    })

    Element {
        id: dish

        width: parent.width
        height: parent.height

        Picture { anchors.fill: parent; source: "qrc:/Betting/art/plate.svg" }
        PictureDie { id: left; place: Qt.point(0, 0) }
        PictureDie { id: right; place: Qt.point(0, 0) }
        PictureDie { id: front; place: Qt.point(0, 0) }
    }
    Element {
        id: cover

        width: 336
        height: 336

        Picture { anchors.fill: parent; source: "qrc:/Betting/art/bowl.svg" }
    }
}
