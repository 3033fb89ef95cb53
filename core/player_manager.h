#pragma once

#include "engine/label.h"
#include "engine/picture.h"

// A player who sits at a table.
struct SeatPlayer {
    int seatIndex = 0; // as shown: 0 is the player's own
    qint64 playerId = 0;
    QString nickName;
    qint64 chip = 0;
    qint64 man = 0;
    int slotId = -1; // as the server counts the places
    bool isOwner = false;
};

namespace PlayerManager {

// In full on one's own seat, in short on the others.
QString balanceText(int seatIndex, qint64 chip);
void setInfo(const SeatPlayer &player, Picture *avatar, Label *balance, Label *name);

} // namespace PlayerManager
