/*
 * Finds web addresses in plain text and turns them into links. The search runs on the raw text,
 * and each piece is escaped afterwards on its own.
 */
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
    // The closing word boundary leaves a full stop after an address outside the link.
    static const QRegularExpression address(uR"(\b(?:https?://|www\.)\S+\b)"_s,
                                            QRegularExpression::UseUnicodePropertiesOption);
    QString markup;
    qsizetype end = 0;
    for (const QRegularExpressionMatch &match : address.globalMatch(text)) {
        const QString shown = match.captured();
        // Styled text ends an attribute at either quotation mark.
        const QString link = escaped(browserAddress(shown)).replace(u"'"_s, u"&#39;"_s);
        // Both arguments go in with one call: with two, a %20 in the address would be taken for a
        // place marker.
        markup += escaped(text.sliced(end, match.capturedStart() - end))
            + u"<a href=\"%1\"><i>%2</i></a>"_s.arg(link, escaped(shown));
        end = match.capturedEnd();
    }
    return markup + escaped(text.sliced(end));
}
