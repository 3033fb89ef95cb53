import QtQuick

// What has won beats like a heart.
SequentialAnimation {
    id: pulse

    required property Item item

    loops: 750
    onStopped: item.scale = 1

    NumberAnimation { target: pulse.item; property: "scale"; from: 1; to: 1.2; duration: 125 }
    NumberAnimation { target: pulse.item; property: "scale"; from: 1.2; to: 1; duration: 125 }
}
