#pragma once

#include <QList>

// "3s Th 2d": the value, then spades, clubs, diamonds or hearts.
inline QList<int> cards(const char *text)
{
    using namespace Qt::StringLiterals;
    QList<int> cards;
    for (const QString &card : QString::fromLatin1(text).split(u' ', Qt::SkipEmptyParts))
        cards << int(u"scdh"_s.indexOf(card[1]) * 13 + u"A23456789TJQK"_s.indexOf(card[0]));
    return cards;
}
