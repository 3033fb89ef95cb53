#pragma once

#include "practice/deck.h"

// Hands of hold'em: the best five of a player's own two cards and those on the board.
namespace Poker {

// As at Mau Binh, but from the ace to the five in one suit is a straight flush too, the lowest.
int strengthOf(const Cards &five);
Cards bestOf(const Cards &cards);

} // namespace Poker
