#pragma once

#include <QList>

// What a player spins for.
struct Stake {
    int bet = 0;      // on each line
    QList<int> lines; // by their places in the table of the slot
    bool isTrial = false;
    bool isFree = false; // won by an earlier spin

    qint64 total() const { return qint64(bet) * lines.size(); }
    qint64 chipsTaken() const { return isTrial || isFree ? 0 : total(); }
};

struct WinningLine {
    int line = 0;
    QList<int> cells; // which it runs through, from the left
    QList<int> lit;   // those that won
};

// What the server answers to a spin, whatever the message of that slot looks like.
struct SpinResult {
    QList<int> symbols; // reel by reel, each from the top; their numbers begin with 1
    QList<WinningLine> wins;
    qint64 won = 0;
    qint64 wonByLines = 0; // before other reels have multiplied it
    int freeSpins = 0; // left to play
    int freeSpinsWon = 0; // which are among them
    int bonus = 0;     // what it is played for, such as a multiplier; 0 if it brought none
    bool isBigWin = false;
    bool isPot = false;

    bool hasWon() const { return !wins.isEmpty() || won > 0 || freeSpinsWon > 0; }
};
