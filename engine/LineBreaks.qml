pragma Singleton

import QtQuick

// One text measures for all labels, so that those which need no measuring carry nothing for it.
Text {
    id: sample

    // The least width in which a text takes no more lines than now, and none of its words is torn.
    function narrowest(drawn: Text): real {
        sample.textFormat = drawn.textFormat
        sample.font = drawn.font
        sample.font.pixelSize = drawn.fontInfo.pixelSize
        sample.text = drawn.text
        let enough = drawn.width
        let tooNarrow = enough / 2 // where lines break by themselves, they would fill this twice
        while (enough - tooNarrow > 8) {
            sample.width = (enough + tooNarrow) / 2
            if (sample.lineCount <= drawn.lineCount && sample.contentWidth <= sample.width)
                enough = sample.width
            else
                tooNarrow = sample.width
        }
        return enough
    }

    wrapMode: Text.WordWrap
}
