#pragma once

#include <QString>

// A player who sits at a table.
struct SeatPlayer {
    qint64 playerId = 0;
    QString nickName;
    qint64 chip = 0;
    qint64 man = 0;
    int slotId = -1; // as the server counts the places
    bool isOwner = false;
    int level = 0;
    int avatar = 0; // the number of his picture, where his id doesn't choose it
};
