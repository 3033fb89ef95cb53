#include "engine/label.h"

void Label::set(const QString &text, bool isMarkup)
{
    if (text == m_text && isMarkup == m_isMarkup)
        return;
    m_text = text;
    m_isMarkup = isMarkup;
    Q_EMIT textChanged();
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
