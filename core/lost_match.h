#pragma once

#include "core/known_table.h"

#include <QList>

// A match that goes on without the player, since the connection was lost or he was dealt in on his way out.
// The list of its game offers the way back, and his next log-in leads there.
struct LostMatch {
    qint64 playerId = 0;
    KnownTable table;
    QList<int> cards = {}; // as he had arranged them
    bool isPutOff = false; // until he looks for a table of its game
};

inline std::optional<LostMatch> lostMatch; // until he sees a table, or its own has refused him
const LostMatch *lostMatchIn(const QString &game);
// While its table is still open.
void noteLostMatch();
// He goes elsewhere first.
void putOffLostMatch();
// He sees a table. True if it is that of his match.
bool endLostMatch();
