#include "engine/label.h"

using namespace Qt::StringLiterals;

void Label::set(const QString &text, bool isMarkup)
{
    if (text == m_text && isMarkup == m_isMarkup)
        return;
    m_text = text;
    m_isMarkup = isMarkup;
    Q_EMIT textChanged();
}

void Label::followLink(QString escapedLink)
{
    Q_EMIT linkClicked(escapedLink.replace(u"&lt;"_s, u"<"_s)
                           .replace(u"&gt;"_s, u">"_s)
                           .replace(u"&quot;"_s, u"\""_s)
                           .replace(u"&#39;"_s, u"'"_s)
                           .replace(u"&amp;"_s, u"&"_s));
}

void Label::setColor(QColor color)
{
    if (color == m_color)
        return;
    m_color = color;
    Q_EMIT colorChanged();
}

void Label::setFontSize(int units)
{
    if (units == m_fontSize)
        return;
    m_fontSize = units;
    Q_EMIT fontSizeChanged();
}
