import QtQuick
import Engine

// A switch with its caption.
ToggleElement {
    id: toggle

    implicitWidth: groove.width + (text ? Theme.gap + caption.implicitWidth : 0)
    implicitHeight: Theme.touch

    Surface {
        id: groove

        anchors.verticalCenter: parent.verticalCenter
        width: 116
        height: 60
        radius: height / 2
        line: toggle.checked ? Theme.greenFace[0] : Theme.panelLine
        lineWidth: 2
        colors: toggle.checked ? [Theme.greenFace[2], Theme.greenFace[1]]
                               : [Theme.night, Theme.panelDark]

        Face {
            x: toggle.checked ? parent.width - width + 4 : -4
            y: -6
            width: 68
            height: 74
            radius: width / 2
            colors: !toggle.enabled ? Theme.offFace
                                    : toggle.checked ? Theme.goldFace : Theme.quietFace
            pressed: toggle.touch.pressed

            Behavior on x { NumberAnimation { duration: 120; easing.type: Easing.OutQuad } }
        }
    }
    Label {
        id: caption

        anchors { left: groove.right; right: parent.right; leftMargin: Theme.gap }
        height: parent.height
        text: toggle.text
        color: toggle.enabled ? Theme.text : Theme.textSoft
    }
}
