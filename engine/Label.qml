import QtQuick
import Engine

LabelElement {
    id: label

    // A name, or what somebody says beside other things: it takes no more lines than these, and
    // breaks count as spaces in it.
    property int flatLines

    property alias horizontalAlignment: content.horizontalAlignment
    property alias verticalAlignment: content.verticalAlignment
    property alias weight: content.font.weight
    property alias wrapMode: content.wrapMode
    property alias elide: content.elide
    property alias lineHeight: content.lineHeight
    readonly property alias lineCount: content.lineCount
    property alias maximumLineCount: content.maximumLineCount
    property alias fontSizeMode: content.fontSizeMode
    property alias smallest: content.minimumPixelSize // it shrinks to this, if it may

    implicitWidth: content.implicitWidth
    implicitHeight: content.implicitHeight
    color: Theme.text
    fontSize: Theme.body

    Text {
        id: content

        // Lines of a centred text are about equally long: no word is left alone in the last one.
        readonly property var broken: wrapMode !== Text.NoWrap && horizontalAlignment === Text.AlignHCenter
                                      ? [text, textFormat, font, label.width, fontSizeMode && label.height] : null

        function evenOut() {
            anchors.leftMargin = anchors.rightMargin = 0
            if (broken && lineCount > 1 && !truncated)
                anchors.leftMargin = anchors.rightMargin = (width - LineBreaks.narrowest(content)) / 2
        }

        anchors.fill: parent
        text: {
            let text = label.flatLines ? label.text.replace(/[\n\v\f\r\u0085\u2028\u2029]+/g, " ") : label.text
            if (wrapMode !== Text.NoWrap)
                text = text.replace(/\d (Gold|VND)|đăng (nhập|ký|xuất)|người chơi|mức cược|đường chéo|chờ thêm|tứ quý|đôi thông|chúc bạn|tự động|đồng xu|bảo vệ/gi,
                                    whole => whole.replace(" ", "\u00a0")) // no line ends within these
            return label.isMarkup ? text.replace(/\n/g, "<br>") : text
        }
        textFormat: label.isMarkup ? Text.StyledText : Text.PlainText
        color: label.color
        linkColor: Theme.link
        font.family: Theme.family
        font.weight: Font.Bold
        font.pixelSize: label.fontSize
        minimumPixelSize: Theme.small
        maximumLineCount: label.flatLines || 0x7fffffff
        elide: label.flatLines ? Text.ElideRight : Text.ElideNone
        verticalAlignment: Text.AlignVCenter
        onLinkActivated: link => label.followLink(link)
        onBrokenChanged: evenOut()
        Component.onCompleted: evenOut()
    }
}
