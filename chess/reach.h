#pragma once

#include "chess/rules.h"

// Collects the squares that a piece can go to.
class Reach {
public:
    Reach(const Rules &rules, const Position &position, const Position::Piece &piece)
        : m_rules(rules), m_position(position), m_piece(piece)
    {
    }

    const QList<int> &squares() const { return m_squares; }

    // So many rows up the board and columns to the right of the piece; -1 beyond the edge.
    int square(int up, int right) const;
    bool isFree(int up, int right) const;
    bool isEnemy(int up, int right) const;

    void add(int up, int right) { m_squares << square(up, right); }
    // Unless a piece of his own stands there.
    void step(int up, int right);
    // On and on, until something stands in the way.
    void walk(int up, int right);
    // Over the first piece onto the next one.
    void shoot(int up, int right);

private:
    const Rules &m_rules;
    const Position &m_position;
    const Position::Piece &m_piece;
    QList<int> m_squares;
};

inline constexpr std::pair<int, int> Straight[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
inline constexpr std::pair<int, int> Diagonal[] = {{1, 1}, {1, -1}, {-1, 1}, {-1, -1}};
inline constexpr std::pair<int, int> HorseJumps[] = {{2, 1},  {2, -1},  {1, 2},  {1, -2},
                                                     {-2, 1}, {-2, -1}, {-1, 2}, {-1, -2}};
