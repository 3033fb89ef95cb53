#pragma once

#include "practice/deck.h"

#include <QString>

#include <array>

// What three rows of Mau Binh are worth.
namespace MauBinh {

// The back and the middle one of five cards, and the front one of three.
using Rows = std::array<Cards, 3>;
Rows rowsOf(const Cards &hand); // as the cards lie

enum Kind {
    HighCard, Pair, TwoPairs, Triple, Straight, Flush, FullHouse, FourOfAKind, StraightFlush
};

// Of one row, by itself. A higher number wins, whatever the length of the rows.
int strengthOf(const Cards &row);
Kind kindOf(int strength);
// What is left of a front row whose straight or flush doesn't count.
int withoutRun(int strength);

// All choices of five of these cards.
QList<Cards> fivesOf(const Cards &cards);

// A straight or flush in front counts only beside two more of its kind. Rows that grow stronger
// to the front are foul, and lose to all others.
constexpr int Foul = -1;
using Strengths = std::array<int, 3>;
Strengths strengthsOf(const Rows &rows);
QString nameOf(int strength);

// Hands that win as soon as they are dealt, the weaker ones first.
enum class Special {
    None, ThreeStraights, ThreeFlushes, SixPairs, FivePairsAndTriple, Dragon, DragonOfOneSuit
};
Special specialOf(const Rows &rows);
int betsFor(Special special);

} // namespace MauBinh
