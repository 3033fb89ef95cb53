#pragma once

#include "chess/position.h"

#include <QStringList>

// "33@0 -41?@64 57=33@27": ids on their squares, covered ones with "?", "=" for what they are now.
inline QList<Position::Piece> piecesOf(const QString &text)
{
    QList<Position::Piece> pieces;
    for (const QString &word : text.split(u' ')) {
        const QStringList sides = word.split(u'@');
        const bool isOpen = !sides[0].endsWith(u'?');
        const QStringList codes = sides[0].chopped(!isOpen).split(u'=');
        const int id = codes.first().toInt();
        pieces << Position::Piece{id, codes.last().toInt(), sides[1].toInt(), isOpen};
    }
    return pieces;
}
