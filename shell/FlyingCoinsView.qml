import QtQuick
import Shell

FlyingCoins {
    anchors.fill: parent
}
