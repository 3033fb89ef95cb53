import QtQuick
import Engine

// The chip of a sum: the same one in every window.
Picture {
    required property int sum
    readonly property var sums: [1000, 5000, 10000, 50000, 100000, 500000, 1000000, 5000000, 10000000]

    source: "qrc:/Table/art/chips/chip_" + sums.indexOf(sum) + ".svg"
}
