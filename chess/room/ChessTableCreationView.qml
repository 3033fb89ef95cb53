pragma ComponentBehavior: Bound

import QtQuick
import Engine
import Core
import Chess

ChessTableCreation {
    id: creation

    property bool hasVariants

    component Choice: Item {
        property alias caption: caption.text

        width: 600
        height: Theme.touch

        Label { id: caption; height: parent.height; fontSize: 30 }
    }

    anchors.fill: parent
    panel: panel
    name: name
    password: password
    game: game
    move: move
    added: added
    variant: variant

    PopUp {
        id: panel

        title: "Tạo bàn chơi"
        closable: true
        cardWidth: 1320
        cardHeight: 750

        Label { height: Theme.touch; text: "Mức cược"; fontSize: 30 }
        Row {
            x: 210
            spacing: Theme.gap

            Repeater {
                model: creation.bets

                Button {
                    required property int index
                    required property string modelData

                    width: (1046 - 3 * Theme.gap) / 4 // up to the end of the fields
                    text: modelData
                    face: index === creation.bet ? Theme.goldFace : Theme.quietFace
                    onClicked: creation.bet = index
                }
            }
        }
        Grid {
            y: Theme.touch + Theme.gap
            columns: 2
            columnSpacing: 56
            rowSpacing: Theme.gap / 2

            Choice {
                caption: "Tên bàn"
                InputField {
                    id: name

                    x: 210
                    width: 390
                    maxLength: 30
                    placeholder: "Không bắt buộc"
                    next: password
                }
            }
            Choice {
                caption: "Mật khẩu"
                InputField { id: password; x: 210; width: 390; placeholder: "Không bắt buộc" }
            }
            Choice {
                caption: "Thời gian ván"
                DropDown { id: game; x: 210; width: 390 }
            }
            Choice {
                caption: "Mỗi nước đi"
                DropDown { id: move; x: 210; width: 390 }
            }
            Choice {
                caption: "Cộng thêm"
                DropDown { id: added; x: 210; width: 390 }
            }
            Choice {
                visible: creation.hasVariants
                caption: "Luật chơi"
                DropDown { id: variant; x: 210; width: 390 }
            }
        }
        Button {
            anchors { horizontalCenter: parent.horizontalCenter; bottom: parent.bottom }
            width: 400
            text: "Tạo bàn"
            onClicked: creation.createTable()
        }
    }
}
