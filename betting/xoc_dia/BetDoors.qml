import QtQuick
import Engine
import Betting

// The even doors at the left of the plate and below it, the odd ones at the right.
BetDoorsElement {
    id: doors

    landings: ({
        [BetDoorsElement.Door.Even]: even.landing,
        [BetDoorsElement.Door.Odd]: odd.landing,
        [BetDoorsElement.Door.AllRed]: allRed.landing,
        [BetDoorsElement.Door.AllWhite]: allWhite.landing,
        [BetDoorsElement.Door.ThreeRed]: threeRed.landing,
        [BetDoorsElement.Door.ThreeWhite]: threeWhite.landing
    })

    readonly property int bend: 84 // of the table's rim, which their outer corners would touch

    component Main: BetDoor { width: 408; height: 296 }
    component Side: BetDoor { y: 306; width: 304; height: 192 }

    Main {
        id: even

        number: BetDoorsElement.Door.Even
        title: "CHẴN"
        face: Theme.redFace
        corners: [doors.bend, Theme.radius, Theme.radius, Theme.radius]
    }
    Main {
        id: odd

        x: doors.width - width
        number: BetDoorsElement.Door.Odd
        title: "LẺ"
        face: Theme.blueFace
        corners: [Theme.radius, doors.bend, Theme.radius, Theme.radius]
    }
    Side { id: allRed; number: BetDoorsElement.Door.AllRed; reds: 4; face: Theme.redFace }
    Side {
        id: allWhite

        x: 314
        number: BetDoorsElement.Door.AllWhite
        reds: 0
        face: Theme.redFace
    }
    Side {
        id: threeRed

        x: doors.width - 618
        number: BetDoorsElement.Door.ThreeRed
        reds: 3
        face: Theme.blueFace
    }
    Side {
        id: threeWhite

        x: doors.width - width
        number: BetDoorsElement.Door.ThreeWhite
        reds: 1
        face: Theme.blueFace
    }
}
