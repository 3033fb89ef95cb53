import QtQuick
import Shell

Shell {
    width: 1706
    height: 960
}
