#pragma once

#include "practice/chess/board.h"

namespace Chess {

enum class Strength { Beginner, Player, Master };

// What a player of this strength does, out of the moves that he may choose from. He doesn't know
// what is covered.
Move choose(const Board &board, const std::vector<Move> &allowed, Strength strength,
            std::uint32_t seed);

// How much better this side stands; a pawn is 100.
int advantage(const Board &board, Side side);

} // namespace Chess
