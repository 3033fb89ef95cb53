#pragma once

#include <QList>

#include <optional>

// Where the pieces of a match stand. Each move of the server is played here at once, while its
// picture may still be on the way, and can be taken back.
class Position {
public:
    struct Piece {
        int id = 0;   // its code when the match began; above 0 for red or white, below for black
        int code = 0; // what it is now, or moves like until it is turned over
        int square = -1;
        bool isOpen = true;
        bool hasMoved = true;
        bool wasCovered = false; // when it was taken
        int takenIn = 0;         // the number of that move, from 1; 0: before the first one known

        bool isRed() const { return id > 0; }
        bool isTaken() const { return square < 0; }
    };
    // All that one move does, by the ids of the pieces; 0: none.
    struct Step {
        int from = -1;
        int to = -1;
        int piece = 0;
        int victim = 0; // not always on the square where the piece goes
        int rook = 0;   // that castles
        int rookTo = -1;
    };
    // A covered piece is turned over, or a pawn is promoted.
    struct Change {
        int id;
        int code;
    };

    Position() = default;
    explicit Position(const QList<Piece> &pieces, int lastFrom = -1, int lastTo = -1);

    const QList<Piece> &pieces() const { return m_pieces; }
    const Piece *at(int square) const;
    const Piece *find(int id) const;
    // In the order in which they were taken.
    QList<Piece> taken(bool isRed) const;
    // Of pieces that stand in their corners it isn't known whether they have been elsewhere.
    void setCastling(bool red, bool black);

    void play(const Step &step, const QList<Change> &changes = {});
    // Belongs to the last move, and is taken back with it.
    void change(const Change &change);
    // What the last move had done, or nothing if there is none.
    std::optional<Step> takeBack();

    int moves() const { return int(m_moves.size()); }
    // The one before the first known move has only its squares and its piece.
    Step last() const { return m_moves.isEmpty() ? m_before : m_moves.last().step; }

private:
    struct Move {
        Step step;
        QList<Piece> pieces; // as they were before it
    };
    Piece *piece(int id);

    QList<Piece> m_pieces;
    Step m_before;
    QList<Move> m_moves;
};
