import QtQuick
import Engine

// Gift codes are capitals. What the player types keeps its case.
InputField {
    placeholder: "Nhập giftcode"
    keyboard: Qt.ImhNoPredictiveText | Qt.ImhPreferUppercase
}
