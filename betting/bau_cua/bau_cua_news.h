#pragma once

#include "net/in_message.h"

#include <array>

// The messages of the Bau Cua room that hold more than a time, each read whole. The pictures are
// counted from 0 in the server's order.
namespace BauCuaNews {

constexpr int Faces = 6;
constexpr int Unknown = -1; // a face that can't be read
using Amounts = std::array<qint64, Faces>; // by picture
using Dice = QList<int>;

struct Entry {
    bool isOpen = false; // for bets
    int seconds = 0;
    Amounts pots{};
    Amounts stakes{}; // of the player
    QList<Dice> thrown; // the oldest first
    int number = 0;
};
Entry readEntry(InMessage &reply);
Amounts readPots(InMessage &push);
Dice readDice(InMessage &push);
Amounts readPrizes(InMessage &push);

} // namespace BauCuaNews
