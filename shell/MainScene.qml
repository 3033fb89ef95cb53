import QtQuick
import Shell

LoadingControl {
    width: 1706
    height: 960
}
