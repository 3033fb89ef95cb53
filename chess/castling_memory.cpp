/*
 * Keeps the name of one match in the settings with a flag for each side, 1 while it may castle and
 * 0 afterwards. restore sets both flags back to 1 when it gets another name.
 */
#include "chess/castling_memory.h"

#include "chess/position.h"
#include "engine/device/settings.h"

using namespace Qt::StringLiterals;

static const QString matchKey = u"NhapThanhMatch"_s;
static const QString whiteKey = u"NhapThanhRed"_s;
static const QString blackKey = u"NhapThanhBlack"_s;

void CastlingMemory::begin(const QString &match)
{
    store(matchKey, match);
    store(whiteKey, 1);
    store(blackKey, 1);
}

void CastlingMemory::restore(const QString &match, Position &position)
{
    if (stored<QString>(matchKey) != match)
        begin(match);
    position.setCastling(stored(whiteKey, 1), stored(blackKey, 1));
}

void CastlingMemory::lose(bool isWhite)
{
    store(isWhite ? whiteKey : blackKey, 0);
}
