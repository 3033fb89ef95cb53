#include "practice/chess/opponent.h"

#include <algorithm>
#include <random>

namespace Chess {

static constexpr int Won = 100'000;

static int valueOf(const Board &board, int square)
{
    const Man &man = board.men[square];
    const int row = square / board.columns;
    const int advance = man.side() == Red ? row : board.rows - 1 - row;
    const int column = square % board.columns;
    const int fromEdge = std::min(column, board.columns - 1 - column);
    if (man.isCovered)
        return 330;
    if (board.rules == Rules::Western) {
        switch (man.kind) {
        case Kind::King:
            return Won - 5 * advance;
        case Kind::Queen:
            return 900;
        case Kind::Rook:
            return 500;
        case Kind::Bishop:
            return 320 + 3 * fromEdge + 5 * (advance > 0);
        case Kind::Horse:
            return 290 + 8 * fromEdge + 5 * std::min(advance, 4);
        default:
            return 95 + 4 * advance + 3 * fromEdge * (advance > 1) + 25 * (advance > 4);
        }
    }
    switch (man.kind) {
    case Kind::King:
        return Won - 5 * advance;
    case Kind::Advisor:
    case Kind::Elephant:
        return 200;
    case Kind::Rook:
        return 900 + 4 * std::min(advance, 5);
    case Kind::Cannon:
        return 450 + 3 * fromEdge;
    case Kind::Horse:
        return 400 + 5 * fromEdge + 6 * std::min(advance, 6);
    default:
        return advance < 5 ? 90 + 3 * advance : 190 + 10 * fromEdge - 20 * (advance == 9);
    }
}

int advantage(const Board &board, Side side)
{
    int sum = 0;
    for (int square = 0; square < board.squares(); ++square) {
        const Man &man = board.men[square];
        if (man.id)
            sum += man.side() == side ? valueOf(board, square) : -valueOf(board, square);
    }
    return sum;
}

// So many moves ahead, and then only what is taken, until it is quiet. A king that can be taken
// is lost, so nothing has to look for check.
static int look(const Board &board, int depth, int alpha, int beta)
{
    constexpr int LongestExchange = -4;
    const int standing = advantage(board, board.turn);
    if (std::abs(standing) > Won / 2)
        return standing > 0 ? Won + depth : -Won - depth;
    if (depth <= 0) {
        alpha = std::max(alpha, standing);
        if (alpha >= beta || depth == LongestExchange)
            return alpha;
    }
    std::vector<std::pair<int, Move>> moves;
    for (const Move &move : board.moves()) {
        const int victim = board.victim(move);
        if (depth > 0 || victim >= 0)
            moves.emplace_back(victim >= 0 ? valueOf(board, victim) : 0, move);
    }
    std::stable_sort(moves.begin(), moves.end(),
                     [](const auto &one, const auto &other) { return one.first > other.first; });
    for (const auto &[gain, move] : moves) {
        const Board next = board.after(move);
        if (gain < Won / 2 && next.kingsFaceEachOther())
            continue;
        alpha = std::max(alpha, -look(next, depth - 1, -beta, -alpha));
        if (alpha >= beta)
            break;
    }
    return alpha;
}

static int valueAfter(const Board &next, int depth, int alpha)
{
    if (!next.hasLegalMove()) {
        const bool isDraw = next.rules == Rules::Western && !next.isInCheck(next.turn);
        return isDraw ? 0 : 2 * Won;
    }
    return depth > 0 ? -look(next, depth, -2 * Won, -alpha) : -advantage(next, next.turn);
}

Move choose(const Board &board, const std::vector<Move> &allowed, Strength strength,
            std::uint32_t seed)
{
    struct Mind {
        int depth; // of the answers that he thinks of
        int whim;
    };
    static constexpr Mind minds[] = {{0, 120}, {1, 30}, {2, 8}};
    const Mind mind = minds[int(strength)];
    std::minstd_rand random(seed);
    Move best = allowed.front();
    int most = -2 * Won;
    for (const Move &move : allowed) {
        const int whim = int(random() % unsigned(mind.whim));
        const int value = valueAfter(board.after(move), mind.depth, most - mind.whim) + whim;
        if (value > most) {
            most = value;
            best = move;
        }
    }
    return best;
}

} // namespace Chess
