#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

namespace Chess {

enum class Rules : std::int8_t { Chinese, Hidden, Western };
enum class Kind : std::int8_t {
    None,
    King,
    Queen,
    Advisor,
    Elephant,
    Bishop,
    Rook,
    Cannon,
    Horse,
    Pawn
};
Kind kindOf(Rules rules, int code);

enum Side { Red, Black }; // white plays as red
constexpr Side opposite(Side side)
{
    return side == Red ? Black : Red;
}

struct Man {
    std::int8_t id = 0;   // above 0 for red; 0: an empty square
    std::int8_t code = 0; // what the clients know him by
    Kind kind = Kind::None;
    bool isCovered = false;
    bool isTied = false; // may be taken, but never moves

    Side side() const { return id > 0 ? Red : Black; }
};

struct Move {
    std::int8_t from = 0;
    std::int8_t to = 0;
    Kind promotion = Kind::None;

    bool operator==(const Move &) const = default;
};

// Where the men stand and how they go. Small enough to be copied for each move that is tried.
class Board {
public:
    explicit Board(Rules rules); // empty
    static Board start(Rules rules);

    int squares() const { return rows * columns; }
    // Of the side at turn, by the ways of the men alone: a king may be left or put in check, and
    // castle out of it.
    std::vector<Move> moves() const;
    std::vector<Move> legalMoves() const;
    bool hasLegalMove() const;
    bool isLegal(const Move &move) const; // for one of moves()
    Board after(const Move &move) const;
    // The square of a man that this move takes, or -1.
    int victim(const Move &move) const;

    int kingOf(Side side) const;
    bool isInCheck(Side side) const; // or faces the other king
    bool kingsFaceEachOther() const;
    // The same for the same position.
    std::string key() const;

    void put(int square, int id, int code = 0);

    Rules rules;
    std::int8_t rows;
    std::int8_t columns;
    std::array<Man, 90> men;
    Side turn = Red;
    std::int8_t passed = -1; // where a pawn has just gone two squares at once
    // Red's queen side and king side, then black's.
    std::array<bool, 4> castling{true, true, true, true};

private:
    struct Collector;
    void collect(Side side, std::vector<Move> &moves) const;
    void collectChinese(int from, Collector &to) const;
    void collectWestern(int from, Collector &to) const;
    void collectPawn(int from, Collector &to) const;
    void collectCastling(int from, Collector &to) const;
};

} // namespace Chess
