import QtQuick
import Engine
import Core

ReelElement {
    clip: true
    cell: Picture {}
}
