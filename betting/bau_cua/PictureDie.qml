import QtQuick
import Engine
import Betting

PictureDieElement {
    id: die

    width: 144
    height: 144

    Picture { anchors.fill: parent; source: "qrc:/Betting/bau_cua/art/die.svg" }
    FacePicture { x: 22; y: 14; width: 100; height: 100; face: die.face }
}
