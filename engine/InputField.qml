pragma ComponentBehavior: Bound

import QtQuick
import Engine

InputFieldElement {
    id: field

    property alias placeholder: hint.text
    property alias letters: accepted.regularExpression
    property alias keyboard: input.inputMethodHints
    property alias wrapMode: input.wrapMode // a field for several lines is filled from its top
    property bool password: false
    property InputField next // to which Enter leads

    function begin() { input.forceActiveFocus() }

    implicitWidth: 480
    implicitHeight: Theme.touch

    Well {
        anchors { fill: parent; topMargin: 10; bottomMargin: 10 }
        active: input.activeFocus
    }
    Label {
        id: hint

        anchors { fill: input; topMargin: input.topPadding }
        anchors.leftMargin: input.activeFocus ? 8 : 0 // behind the cursor
        verticalAlignment: input.verticalAlignment
        visible: !input.length && !input.preeditText
        color: Theme.textSoft
        elide: Text.ElideRight
    }
    TextInput {
        id: input

        anchors { fill: parent; leftMargin: Theme.padding; rightMargin: Theme.padding }
        text: field.text
        maximumLength: field.maxLength
        echoMode: field.password ? TextInput.Password : TextInput.Normal
        validator: RegularExpressionValidator { id: accepted }
        verticalAlignment: wrapMode ? TextInput.AlignTop : TextInput.AlignVCenter
        topPadding: wrapMode ? Theme.padding : 0
        clip: true
        color: Theme.text
        selectionColor: Theme.goldDark
        font { family: Theme.family; weight: Font.Bold; pixelSize: Theme.body }
        cursorDelegate: Rectangle {
            visible: input.cursorVisible
            width: 3
            color: Theme.gold
        }
        onTextChanged: field.text = text
        onVisibleChanged: if (!visible) focus = false // and the phone's keyboard goes
        activeFocusOnTab: true
        EnterKey.type: field.next ? Qt.EnterKeyNext : Qt.EnterKeyDone
        onAccepted: field.next ? field.next.begin() : field.submitted()
    }
}
