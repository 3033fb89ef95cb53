import QtQuick
import Shell

Shortcuts {
    anchors.fill: parent
}
