#pragma once

#include "net/in_message.h"

#include <array>

// What the server found when it compared the rows of two players.
struct RowScore {
    QString name; // of the row
    int points = 0;
};
struct DuelSide {
    int slot = -1;
    QString title; // "win3band" and "lost3band" for all three rows
    int total = 0; // with what a title brings
    std::array<RowScore, 3> rows;
};
struct Duel {
    DuelSide first;
    DuelSide second;
};

// A side without a second one is left out.
QList<Duel> readDuels(InMessage &message);
