import QtQuick
import Engine

// Gift codes are capitals. What the player types is sent as it is.
InputField {
    placeholder: "Nhập giftcode"
    keyboard: Qt.ImhNoPredictiveText | Qt.ImhPreferUppercase
}
