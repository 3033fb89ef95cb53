/*
 * Looks a text up by number in a table built on the first call; numbers other than 1 to 4 give the
 * fallback sentence, not an empty text.
 */
#include "core/auto_select_texts.h"

#include <QHash>

using namespace Qt::StringLiterals;

QString AutoSelectTexts::getText(int key)
{
    static const QHash<int, QString> texts{
        {1, u"Hệ thống tự động chọn thẻ bài ngẫu nhiên : "_s},
        {2, u"Đang tự động chọn bài ...."_s},
        {3, u"Kết thúc chọn bài Sau : "_s},
        {4, u"Tự động vào mở bài trong : "_s},
    };
    return texts.value(key, u"Không có giá trị phù hợp với key"_s);
}
