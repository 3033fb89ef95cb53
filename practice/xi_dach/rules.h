#pragma once

#include "practice/deck.h"

namespace XiDach {

// What a hand is, from the weakest to the strongest.
enum class Kind { Over, TooYoung, OfAge, FiveCards, Natural, TwoAces };

// The points from which a player may stay.
constexpr int AgeOfPlayers = 16;
constexpr int AgeOfDealer = 15;
constexpr int MostPoints = 21;
constexpr int MostCards = 5;

struct Score {
    Kind kind;
    int points;
};

// An ace counts 1, 10 or 11, whichever is best; in a hand of more than three cards always 1.
int pointsOf(const Cards &hand);
Score scoreOf(const Cards &hand, int age);
// 1 when the player wins, -1 when the dealer does, 0 for a draw.
int compare(const Score &player, const Score &dealer);

} // namespace XiDach
