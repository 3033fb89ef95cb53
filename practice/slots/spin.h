#pragma once

#include "practice/slots/values.h"

class QRandomGenerator;

namespace Slots {

// A line that has won: so many of this symbol stand on it.
struct Prize {
    int line;
    int symbol;
    int count;
};

enum class Outcome { Any, Loss, Win, BigWin, FreeSpins, Bonus, Pot };

struct Result {
    QList<int> cells; // reel by reel, each from its top
    QList<Prize> prizes = {};
    double bets = 0; // what the lines have won
    int factor = 1; // and how often that is paid
    int freeSpins = 0;
    int bonus = 0; // its multiplier, or its balls
    bool hasPot = false;
    bool isBig = false;

    Outcome outcome() const;
};

QList<int> drawCells(const Values &values, QRandomGenerator &random);
Result judge(const Values &values, const QList<int> &cells, const QList<int> &lines);
// Draws until it ends so, and in no other way besides.
Result draw(const Values &values, const QList<int> &lines, QRandomGenerator &random,
            Outcome outcome = Outcome::Any);

// What a bonus game holds, in bets: each card, egg or ball in its turn.
QList<int> drawBonus(BonusGame game, int size, QRandomGenerator &random);

struct Exit {
    int weight;
    int times;
};
// Where the balls can land, from the left.
constexpr Exit exits[] = {{1, 300}, {6, 80}, {15, 40}, {22, 20}, {20, 30}, {10, 60}, {2, 150}};

}
