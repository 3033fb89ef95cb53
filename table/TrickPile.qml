import QtQuick
import Engine
import Table

TrickPileElement {
    flash: flash

    Picture {
        id: flash

        width: 420
        height: 420
        opacity: 0
        source: "qrc:/Table/art/flash.svg"
    }
}
