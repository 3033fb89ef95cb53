import QtQuick
import Engine
import Betting

// One picture of the board: how much all have staked on it, and how much the player.
ButtonElement {
    id: field

    required property int face
    required property string name
    required property BauCua game
    readonly property var allHits: game.dice?.hits ?? []
    readonly property int hits: allHits[face] ?? 0
    readonly property bool lost: allHits.length > 0 && hits === 0
    readonly property var allAccepted: game.accepted
    readonly property var allPending: game.pending
    readonly property bool pending: allPending.includes(face)
    readonly property string stake: game.stakes[face]
    // It would tell what lies under the cover.
    readonly property string prize: allHits.length > 0 || game.room.endsUnseen ? game.room.prizes[face] : ""

    width: 282
    height: 306
    scale: touch.pressed ? 0.96 : 1
    enabled: game.room.phase === BauCuaRoom.Bet
    everyTap: true
    stakes: true
    onClicked: game.lay(face)

    Surface {
        anchors.fill: parent
        radius: Theme.radius
        line: field.hits ? Theme.good : Theme.goldDark
        lineWidth: field.hits ? 10 : 4
        colors: field.hits ? [Theme.text, Theme.goldLight, Theme.gold]
                           : [Theme.text, Theme.goldLight, Theme.goldFace[1]]
    }
    FacePicture {
        id: picture

        anchors.horizontalCenter: parent.horizontalCenter
        y: 54
        width: 180
        height: 180
        face: field.face

        SequentialAnimation {
            running: field.hits > 0 && field.visible
            loops: Animation.Infinite
            onStopped: picture.y = 54

            NumberAnimation {
                target: picture; property: "y"
                from: 54; to: 38; duration: 250; easing.type: Easing.OutQuad
            }
            NumberAnimation {
                target: picture; property: "y"
                from: 38; to: 54; duration: 250; easing.type: Easing.InQuad
            }
        }
    }
    Label {
        x: 18
        y: 8
        height: 42
        text: field.name
        color: Theme.textOnGold
        weight: Font.ExtraBold
    }
    Row {
        anchors { right: parent.right; rightMargin: 18 }
        y: 8

        Picture {
            y: 4
            width: 34
            height: 34
            tint: Theme.goldDark
            source: "qrc:/Engine/art/icons/player.svg"
        }
        Label {
            height: 42
            text: field.game.room.pots[field.face]
            color: Theme.textOnGold
        }
    }
    Surface {
        anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: 12 }
        height: 60
        radius: height / 2
        colors: field.stake === "0" ? [Theme.shadow] : [Theme.panel, Theme.night]

        Picture {
            id: coin

            visible: field.allAccepted.includes(field.face)
            x: 6
            anchors.verticalCenter: parent.verticalCenter
            width: 48
            height: 48
            source: "qrc:/Engine/art/coin.svg"
        }
        Label {
            anchors { fill: parent; leftMargin: coin.visible ? 56 : 0; rightMargin: coin.visible ? 20 : 0 }
            text: field.stake
            color: field.stake === "0" ? Theme.textOnGold : field.pending ? Theme.text : Theme.gold
            opacity: field.stake === "0" ? 0.5 : field.pending ? 0.6 : 1
            fontSize: field.stake === "0" ? Theme.body : Theme.heading
            weight: Font.ExtraBold
            fontSizeMode: Text.HorizontalFit
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Surface {
        anchors.fill: parent
        visible: field.lost
        radius: Theme.radius
        colors: [Theme.dim]
    }
    Badge {
        anchors { right: parent.right; top: parent.top; rightMargin: 14; topMargin: 54 }
        visible: field.hits > 0
        height: 68
        width: 84
        text: "x" + field.hits
        fontSize: Theme.heading
    }
    Label {
        id: prize

        anchors.horizontalCenter: parent.horizontalCenter
        z: 1
        visible: field.prize
        width: Math.min(implicitWidth, 230)
        text: field.prize
        color: Theme.text
        fontSize: 60
        fontSizeMode: Text.HorizontalFit
        weight: Font.ExtraBold

        Surface {
            z: -1
            anchors { fill: parent; leftMargin: -24; rightMargin: -24 }
            radius: height / 2
            line: Theme.text
            lineWidth: 4
            colors: Theme.greenFace.slice(2, 4)
        }
        NumberAnimation {
            target: prize
            running: prize.visible
            property: "y"
            from: 156
            to: 136
            duration: 4000
            easing.type: Easing.InOutElastic
        }
    }
}
