import QtQuick
import Engine

// Red lacquer in a frame of solid gold: a great win and its sum, in the whole of its place.
Item {
    id: plate

    property string word
    property string whole // sum, to which the shown one counts at one size
    property bool hasPot
    property alias amount: amount
    property alias sum: sum // beats
    property alias wordSize: word.fontSize
    property real air: 24 // at both sides

    readonly property bool isNarrow: width < 2.5 * height // the sum takes all of it
    readonly property real potRoom: hasPot ? pot.width + 12 : 0
    readonly property bool hasTwoPots: hasPot && width > 4.5 * height
    readonly property bool isStrip: width > 8 * height // the sum stands beside the word
    readonly property real roomLeft: air + potRoom
    readonly property real roomRight: hasTwoPots ? roomLeft : air

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        colors: [Theme.goldLight, Theme.gold, Theme.goldDark]
    }
    Surface {
        anchors { fill: parent; margins: 9 }
        radius: Theme.radius - 9
        colors: [Theme.redFace[2], Theme.redFace[3], Theme.night]
    }
    Picture {
        id: pot

        x: 20
        y: plate.isNarrow ? 12 : (plate.height - height) / 2
        visible: plate.hasPot
        width: plate.isNarrow ? plate.height * 0.38 : plate.height - 26
        height: width
        source: "qrc:/Core/art/jackpot.svg"
    }
    Picture {
        anchors { right: parent.right; rightMargin: 20; verticalCenter: parent.verticalCenter }
        visible: plate.hasTwoPots
        width: pot.width
        height: width
        source: "qrc:/Core/art/jackpot.svg"
    }
    Label {
        id: word

        x: plate.roomLeft
        y: plate.height * (plate.isStrip ? 0.2 : 0.14) // its marks stand high
        width: (plate.width - plate.roomLeft - plate.roomRight) * (plate.isStrip ? 0.42 : 1)
        height: plate.height * (plate.isStrip ? 0.6 : 0.27)
        text: plate.word
        color: Theme.goldLight
        fontSize: height * 0.86
        fontSizeMode: Text.HorizontalFit
        weight: Font.ExtraBold
        horizontalAlignment: Text.AlignHCenter
    }
    Item {
        id: text

        anchors { fill: parent; rightMargin: plate.roomRight }
        anchors.leftMargin: plate.isNarrow ? plate.air : plate.isStrip ? word.x + word.width : plate.roomLeft

        TextMetrics {
            id: wholeSum

            text: plate.whole
            font { family: Theme.family; weight: Font.ExtraBold; pixelSize: 100 }
        }
        Element {
            id: sum

            readonly property real fontSize:
                Math.min(height * 0.86, 100 * text.width / Math.max(1, wholeSum.advanceWidth))

            anchor: Qt.point(0.5, 0)
            place: Qt.point(0, plate.height * (plate.isStrip ? 0.5 : 0.37))
            width: text.width
            height: plate.height * (plate.isStrip ? 0.68 : 0.57)

            Label {
                y: 5
                width: parent.width
                height: parent.height
                text: amount.text
                color: Theme.goldFace[3]
                fontSize: sum.fontSize
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
            Label {
                id: amount

                width: parent.width
                height: parent.height
                color: Theme.gold
                fontSize: sum.fontSize
                weight: Font.ExtraBold
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
