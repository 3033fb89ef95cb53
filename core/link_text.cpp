#include "core/link_text.h"

#include "engine/label.h"

#include <QRegularExpression>

using namespace Qt::StringLiterals;

QString linkText(const QString &text)
{
    static const QRegularExpression address(uR"(\b(?:https?://|www\.)\S+\b)"_s,
                                            QRegularExpression::UseUnicodePropertiesOption);
    QString markup;
    qsizetype end = 0;
    for (const QRegularExpressionMatch &match : address.globalMatch(text)) {
        const QString shown = match.captured();
        const QString target = shown.startsWith(u"www.") ? u"http://"_s + shown : shown;
        markup += escaped(text.sliced(end, match.capturedStart() - end))
            + u"<a href=\"%1\"><i>%2</i></a>"_s.arg(escaped(target), escaped(shown));
        end = match.capturedEnd();
    }
    return markup + escaped(text.sliced(end));
}
