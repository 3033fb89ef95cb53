#pragma once

#include "net/command.h"

#include <QList>
#include <QString>

#include <vector>

namespace Slots {

constexpr int Rows = 3;
constexpr int MostReels = 5;

// The row of each reel that a line crosses.
struct Line {
    int rows[MostReels];
};

struct Symbol {
    int weight;
    double prizes[MostReels]; // for one, two … of it on a line, wherever they stand; in bets
};

// Reels behind the lines multiply what those have won.
struct Factor {
    int weight;
    int times;
};

// How the clients of a game speak.
enum class Language { FiveReels, ThreeReels, OneLine, Multiplied };

enum class BonusGame { None, GoldRush, RedBlack, Balloons };

// The values of one game. A symbol's code is its place in the list, from 1.
struct Values {
    QString game;
    Language language;
    BonusGame bonusGame = BonusGame::None;
    Command info;
    Command start;
    Command honours;
    Command detail{0}; // of the free spins
    bool keepsFreeBet = false; // free spins come first, whatever bet is chosen
    QList<int> bets;
    int reels;
    int rows = Rows;
    std::vector<Line> lines;
    int linesPerBet = 1;
    int bigWin = 10; // from so many stakes on
    std::vector<Symbol> symbols;
    std::vector<Factor> factors = {};
    int pot; // a line full of this symbol wins it
    int freeSpins = 0; // three of this symbol anywhere bring some
    int bonus = 0; // three of this symbol on a line
};

// Three, four, five or more of the symbol.
constexpr int freeSpinsFor[] = {5, 10, 20};
int bonusFor(BonusGame game, int count);

const std::vector<Values> &allValues();

}
