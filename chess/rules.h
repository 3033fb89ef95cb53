#pragma once

#include "chess/position.h"

#include <QString>

// How the pieces of one game move. No check forbids anything here: the server decides, and these are
// the squares that are lit for a piece.
class Rules {
public:
    // The horse is the knight of western chess.
    enum class Kind { None, King, Queen, Advisor, Elephant, Bishop, Rook, Cannon, Horse, Pawn };

    virtual ~Rules() = default;
    // Of "xiangqi", "mystery_xiangqi" or "chess"; null for any other game.
    static const Rules *of(const QString &game);

    const int rows;
    const int columns;
    int squares() const { return rows * columns; }
    bool isWestern() const { return rows == columns; }

    virtual Kind kindOf(int code) const = 0;
    // Before the first move, for a match that is watched again.
    virtual Position start() const = 0;
    virtual QList<int> targets(const Position &position, const Position::Piece &piece) const = 0;
    // What a move does, or nothing when no piece stands there.
    virtual std::optional<Position::Step> step(const Position &position, int from, int to) const;
    // Whether another piece could take it.
    bool isThreatened(const Position &position, const Position::Piece &piece) const;
    // Whether the player has to say what the piece becomes there.
    virtual bool promotes(const Position::Piece &, int) const { return false; }
    // Whether this side may castle later on, or now.
    virtual bool keepsCastling(const Position &, bool) const { return false; }

protected:
    Rules(int rows, int columns) : rows(rows), columns(columns) {}
};
