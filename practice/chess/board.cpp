/*
 * Holds a position of western, Chinese or hidden chess and derives new ones from it. moves()
 * collects what the side to move might do, and isLegal() keeps a move if the board that after()
 * returns does not leave that side in check. Boards are copied and not changed by a move, so
 * trying one needs no undoing.
 */
#include "practice/chess/board.h"

#include <algorithm>
#include <cstdlib>

namespace Chess {

// The kind is the code divided by 8, whatever its sign: 41 gives 5, a cannon in Chinese chess and
// a horse in western chess.
Kind kindOf(Rules rules, int code)
{
    static constexpr Kind chinese[] = {Kind::None, Kind::King,   Kind::Advisor, Kind::Elephant,
                                       Kind::Rook, Kind::Cannon, Kind::Horse,   Kind::Pawn};
    static constexpr Kind western[] = {Kind::None,   Kind::King,  Kind::Queen, Kind::Rook,
                                       Kind::Bishop, Kind::Horse, Kind::Pawn,  Kind::None};
    const Kind *kinds = rules == Rules::Western ? western : chinese;
    return kinds[std::abs(code) / 8 % 8];
}

Board::Board(Rules rules)
    : rules(rules)
    , rows(rules == Rules::Western ? 8 : 10)
    , columns(rules == Rules::Western ? 8 : 9)
{
}

// Without a code the id serves as one. They differ after a promotion, which changes the code and
// keeps the id.
void Board::put(int square, int id, int code)
{
    Man &man = men[square];
    man.id = std::int8_t(id);
    man.code = std::int8_t(code ? code : id);
    man.kind = kindOf(rules, man.code);
}

Board Board::start(Rules rules)
{
    Board board(rules);
    // The other side's man stands in the same column, counted from the opposite edge, with the
    // negative id.
    const auto putBoth = [&](int row, int column, int id) {
        board.put(row * board.columns + column, id);
        board.put((board.rows - 1 - row) * board.columns + column, -id);
    };
    if (rules == Rules::Western) {
        static constexpr int line[] = {24, 40, 32, 16, 8, 33, 41, 25};
        for (int column = 0; column < 8; ++column) {
            putBoth(0, column, line[column]);
            putBoth(1, column, 48 + column);
        }
        return board;
    }
    static constexpr int line[] = {33, 49, 25, 17, 8, 18, 26, 50, 34};
    for (int column = 0; column < 9; ++column) {
        putBoth(0, column, line[column]);
        if (column % 2 == 0)
            putBoth(3, column, 61 - column / 2);
    }
    putBoth(2, 1, 41);
    putBoth(2, 7, 42);
    for (Man &man : board.men)
        man.isCovered = rules == Rules::Hidden && man.id && man.kind != Kind::King;
    return board;
}

int Board::kingOf(Side side) const
{
    for (int square = 0; square < squares(); ++square) {
        if (men[square].kind == Kind::King && men[square].side() == side)
            return square;
    }
    return -1;
}

// Two kings in one column with nobody between them. isInCheck() counts this against either side,
// so no legal move can open such a line.
bool Board::kingsFaceEachOther() const
{
    const int red = kingOf(Red);
    const int black = kingOf(Black);
    if (rules == Rules::Western || red < 0 || black < 0 || red % columns != black % columns)
        return false;
    for (int square = std::min(red, black) + columns; square < std::max(red, black);
         square += columns) {
        if (men[square].id)
            return false;
    }
    return true;
}

bool Board::isInCheck(Side side) const
{
    const int king = kingOf(side);
    // A side whose king is gone counts as in check as well.
    if (king < 0 || kingsFaceEachOther())
        return true;
    std::vector<Move> threats;
    threats.reserve(64);
    collect(opposite(side), threats);
    return std::any_of(threats.begin(), threats.end(),
                       [=](const Move &move) { return move.to == king; });
}

std::vector<Move> Board::moves() const
{
    std::vector<Move> moves;
    moves.reserve(64);
    collect(turn, moves);
    return moves;
}

bool Board::isLegal(const Move &move) const
{
    const bool castles = rules == Rules::Western && men[move.from].kind == Kind::King
                         && std::abs(move.to - move.from) == 2;
    if (castles) {
        // Castling may neither start in check nor pass through it. For 4 to 6 the king is tried on
        // 5; the target is tested below like that of any move.
        const Move half{move.from, std::int8_t((move.from + move.to) / 2)};
        if (isInCheck(turn) || after(half).isInCheck(turn))
            return false;
    }
    return !after(move).isInCheck(turn);
}

std::vector<Move> Board::legalMoves() const
{
    std::vector<Move> all = moves();
    std::erase_if(all, [this](const Move &move) { return !isLegal(move); });
    return all;
}

bool Board::hasLegalMove() const
{
    const std::vector<Move> all = moves();
    return std::any_of(all.begin(), all.end(), [this](const Move &move) { return isLegal(move); });
}

int Board::victim(const Move &move) const
{
    if (men[move.to].id)
        return move.to;
    // A pawn that changes its column onto an empty square takes in passing. From 36 to 43 the
    // victim stands on 35: the row it left, the column it reaches.
    const bool passes = rules == Rules::Western && men[move.from].kind == Kind::Pawn
                        && move.from % columns != move.to % columns;
    return passes ? move.from / columns * columns + move.to % columns : -1;
}

Board Board::after(const Move &move) const
{
    Board next = *this;
    Man man = men[move.from];
    if (const int taken = victim(move); taken >= 0)
        next.men[taken] = {};
    next.men[move.from] = {};
    man.isCovered = false;
    if (rules == Rules::Western) {
        const int distance = move.to - move.from;
        if (man.kind == Kind::King && std::abs(distance) == 2) {
            // The rook goes to the square the king passes. For 4 to 6 it moves from 7 to 5, for 4
            // to 2 from 0 to 3; that square is empty, so a swap will do.
            const int corner = distance > 0 ? move.from + 3 : move.from - 4;
            std::swap(next.men[corner], next.men[(move.from + move.to) / 2]);
        }
        // The square a pawn has jumped over, 20 for 12 to 28. Any other move resets it, so it
        // holds for one reply.
        next.passed = man.kind == Kind::Pawn && std::abs(distance) == 16
                          ? std::int8_t((move.from + move.to) / 2)
                          : std::int8_t(-1);
        // Whatever leaves or reaches the square of a king or a rook ends the right.
        for (const int square : {int(move.from), int(move.to)}) {
            static constexpr int corners[] = {0, 7, 56, 63};
            for (int i = 0; i < 4; ++i) {
                // Entries 0 and 1 belong to the king on 4, 2 and 3 to the one on 60. A king's move
                // ends both of his rights, a capture on 7 only entry 1.
                if (square == corners[i] || square == (i < 2 ? 4 : 60))
                    next.castling[i] = false;
            }
        }
        if (move.promotion != Kind::None) {
            const int code = move.promotion == Kind::Queen    ? 16
                             : move.promotion == Kind::Rook   ? 24
                             : move.promotion == Kind::Bishop ? 33
                                                              : 40;
            man.kind = move.promotion;
            man.code = std::int8_t(man.side() == Red ? code : -code);
        }
    }
    next.men[move.to] = man;
    next.turn = opposite(turn);
    return next;
}

// One character for each square, then the castling rights, the passed square and the turn. Ids are
// left out, so equal men that have changed places give the same key. Adding 16 for covered and 32
// for the other side keeps these cases apart.
std::string Board::key() const
{
    std::string key;
    key.reserve(squares() + 8);
    for (int square = 0; square < squares(); ++square) {
        const Man &man = men[square];
        const int kind = int(man.kind) + (man.isCovered ? 16 : 0);
        key += char(man.side() == Red ? kind : kind + 32);
    }
    for (const bool may : castling)
        key += char(may);
    return key + char(passed) + char(turn);
}

} // namespace Chess
