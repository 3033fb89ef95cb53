#include "core/link_text.h"

#include "engine/label.h"

#include <QRegularExpression>

using namespace Qt::StringLiterals;

QString browserAddress(const QString &text)
{
    return text.startsWith(u"www.") ? u"http://"_s + text : text;
}

QString linkText(const QString &text)
{
    static const QRegularExpression address(uR"(\b(?:https?://|www\.)\S+\b)"_s,
                                            QRegularExpression::UseUnicodePropertiesOption);
    QString markup;
    qsizetype end = 0;
    for (const QRegularExpressionMatch &match : address.globalMatch(text)) {
        const QString shown = match.captured();
        markup += escaped(text.sliced(end, match.capturedStart() - end))
            + u"<a href=\"%1\"><i>%2</i></a>"_s.arg(escaped(browserAddress(shown)), escaped(shown));
        end = match.capturedEnd();
    }
    return markup + escaped(text.sliced(end));
}
