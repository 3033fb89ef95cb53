import QtQuick
import Engine

// The framed card of a dialog. It opens with the motion DialogAnim and closes with its reverse.
Element {
    id: panel

    property alias title: caption.text
    property alias titleLabel: caption // for titles that change
    property alias hasDivider: divider.visible // below its title
    property alias closable: close.visible
    readonly property alias closeButton: close
    readonly property var ground: [Theme.panel, Theme.panelDark]
    default property alias content: body.data

    signal closeClicked

    touch.draggable: true // takes every finger, so that nothing below it is touched

    Plate { anchors.fill: parent }

    Label {
        id: caption

        anchors { left: parent.left; right: parent.right; top: parent.top; margins: Theme.gap }
        height: text ? 84 : 0
        color: Theme.gold
        fontSize: Theme.heading
        flatLines: 1
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
    Rectangle {
        id: divider

        anchors { left: caption.left; right: caption.right; top: caption.bottom }
        visible: caption.text
        height: 3
        gradient: Gradient {
            orientation: Gradient.Horizontal
            GradientStop { position: 0; color: Theme.clear }
            GradientStop { position: 0.5; color: Theme.gold }
            GradientStop { position: 1; color: Theme.clear }
        }
    }
    Item {
        id: body

        anchors { fill: parent; margins: Theme.padding; topMargin: caption.height + Theme.padding }
    }
    IconButton {
        id: close

        anchors { horizontalCenter: parent.right; verticalCenter: parent.top }
        anchors { horizontalCenterOffset: -12; verticalCenterOffset: 12 }
        visible: false
        icon: "close"
        face: Theme.redFace
        onClicked: panel.closeClicked()
    }

    SequentialAnimation {
        objectName: "DialogAnim"

        PropertyAction { target: panel; property: "visible"; value: true }
        NumberAnimation {
            target: panel; property: "scale"
            from: 0; to: 1; duration: 250; easing.type: Easing.OutBack
        }
    }
    SequentialAnimation {
        objectName: "DialogAnimRollBack"

        NumberAnimation {
            target: panel; property: "scale"
            to: 0; duration: 250; easing.type: Easing.InBack
        }
        PropertyAction { target: panel; property: "visible"; value: false }
    }
}
