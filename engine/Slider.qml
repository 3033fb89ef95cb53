import QtQuick
import Engine

SliderElement {
    id: slider

    implicitWidth: 480
    implicitHeight: Theme.touch

    Well {
        id: groove

        anchors { left: parent.left; right: parent.right; verticalCenter: parent.verticalCenter }
        anchors { leftMargin: slider.height / 2 - height / 2; rightMargin: anchors.leftMargin }
        height: 24
        radius: height / 2
    }
    Surface {
        anchors { left: groove.left; top: groove.top; bottom: groove.bottom; margins: 4 }
        width: knob.x + knob.width / 2 - groove.x
        radius: height / 2
        colors: [Theme.goldLight, Theme.goldDark]
    }
    Face {
        id: knob

        x: slider.position * (slider.width - slider.height) + (slider.height - width) / 2
        anchors.verticalCenter: parent.verticalCenter
        width: 76
        height: 84
        radius: width / 2
        pressed: slider.touch.pressed
    }
}
