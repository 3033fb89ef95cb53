pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Chess

// All that the table asks and tells on a card.
SlidingCard {
    id: card

    required property ChessTable table

    title: ({
        leave: "Rời bàn",
        surrender: "Xin hàng",
        promotion: "Phong cấp cho Tốt",
        result: "Kết quả",
        story: "Thông tin ván cờ",
        end: "Kết thúc ván cờ"
    })[card.page] ?? ""
    contentHeight: ({
        promotion: 230,
        result: results.height,
        story: story.implicitHeight,
        end: end.implicitHeight
    })[card.page] ?? 320

    component Question: Item {
        id: question

        property alias text: text.text

        signal agreed

        anchors.fill: parent

        Label {
            id: text

            width: parent.width
            height: 180
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            spacing: Theme.padding

            Button {
                width: 320
                text: "Đồng ý"
                face: Theme.redFace
                stakes: true
                onClicked: {
                    if (card.page) // not while it slides away
                        question.agreed()
                }
            }
            Button { width: 320; text: "Chơi tiếp"; onClicked: card.close() }
        }
    }
    component Story: Item {
        property alias heading: heading.markup
        property alias details: details.markup

        width: parent.width
        implicitHeight: details.y + details.height

        Label {
            id: heading

            width: parent.width
            color: Theme.gold
            flatLines: 4
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: details

            anchors { top: heading.bottom; topMargin: Theme.padding }
            width: parent.width
            flatLines: 7
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }

    Question {
        visible: card.page === "leave"
        text: "Ván cờ chưa xong. Rời bàn khi hết ván này?"
        onAgreed: {
            card.table.leaving.changeMind()
            card.close()
        }
    }
    Question {
        visible: card.page === "surrender"
        text: "Xin hàng là thua ván này. Vẫn xin hàng?"
        onAgreed: card.table.surrender()
    }
    Row {
        anchors.centerIn: parent
        visible: card.page === "promotion"
        spacing: Theme.gap

        Repeater {
            model: ["queen", "rook", "bishop", "horse"]

            ButtonElement {
                id: choice

                required property string modelData
                required property int index

                width: 196
                height: 230
                stakes: true
                onClicked: card.table.promote(index + 1)

                WoodTray { anchors.fill: parent }
                Picture {
                    anchors.centerIn: parent
                    width: 170
                    height: 170
                    source: `qrc:/Chess/art/western/${card.table.seenFromBlack ? "black" : "white"}_${choice.modelData}.svg`
                }
            }
        }
    }
    Column {
        id: results

        anchors.horizontalCenter: parent.horizontalCenter
        visible: card.page === "result"
        spacing: Theme.padding

        Repeater {
            model: card.table.results

            Surface {
                id: row

                required property var modelData

                width: 860
                height: 170
                radius: Theme.radius
                line: modelData.won ? Theme.gold : Theme.panelLine
                lineWidth: modelData.won ? 4 : 2
                colors: [Theme.panelDark, Theme.night]

                Avatar {
                    x: 32
                    anchors.verticalCenter: parent.verticalCenter
                    source: row.modelData.avatar
                }
                Label {
                    x: 184
                    width: 270
                    height: parent.height
                    text: row.modelData.name
                    flatLines: 1
                    fontSizeMode: Text.HorizontalFit
                }
                Label {
                    x: 464
                    width: 170
                    height: parent.height
                    text: row.modelData.text
                    color: row.modelData.won ? Theme.gold : Theme.textSoft
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignHCenter
                }
                Label {
                    x: 640
                    width: 190
                    height: parent.height
                    text: row.modelData.amount
                    color: row.modelData.won ? Theme.good : Theme.text
                    fontSize: Theme.heading
                    fontSizeMode: Text.HorizontalFit
                    weight: Font.ExtraBold
                    horizontalAlignment: Text.AlignRight
                }
            }
        }
    }
    Story {
        id: story

        visible: card.page === "story"
        heading: card.table.replay.story.heading
        details: card.table.replay.story.details
    }
    Story {
        id: end

        visible: card.page === "end"
        heading: card.table.replay.story.endHeading
        details: card.table.replay.story.endDetails
    }
}
