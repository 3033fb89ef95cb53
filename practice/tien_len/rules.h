#pragma once

#include "practice/deck.h"

// What may be played in Tien Len Mien Nam, what beats what, and what it costs.
namespace TienLen {

// Lowest first: three to ace, then two; in each rank spades, clubs, diamonds, hearts.
int strengthOf(int card);
Cards sorted(Cards cards);

enum class Kind { None, Same, Run, Pairs };
struct Play {
    Kind kind = Kind::None; // cards of one rank, of ranks in a row, or pairs in a row
    int size = 0;
    int top = 0; // the strength of its highest card
};
Play playOf(const Cards &cards);

bool beats(const Play &play, const Play &other);
// They chop twos, and those that stand before them.
enum Bomb { NoBomb, ThreePairs, FourOfAKind, FourPairs };
Bomb bombOf(const Play &play);

// Everything that a hand can play, in each form with its lowest cards and every possible top.
QList<Cards> playsIn(const Cards &hand);
// The bombs that it holds side by side, the strongest first.
QList<Cards> bombsIn(Cards hand);
// Wins as soon as it is dealt: a run from three to ace, four twos, six pairs, or five in a row.
bool winsAtOnce(const Cards &hand);

// In bets, for twos and bombs: to who chops them, or to the winner when they are left over.
int fineFor(const Cards &cards);

} // namespace TienLen
