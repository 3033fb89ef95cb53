/*
 * Finds target squares by offsets from a piece and gathers them in m_squares. Everything rests on
 * square, whose -1 beyond the edge makes isFree and isEnemy say no, which also ends walk and shoot
 * there.
 */
#include "chess/reach.h"

int Reach::square(int up, int right) const
{
    // Row and column are checked apart: with 9 columns, one step left of square 27 would otherwise
    // be 26, in the row below.
    const int row = m_piece.square / m_rules.columns + up;
    const int column = m_piece.square % m_rules.columns + right;
    const bool isBeyond =
        row < 0 || row >= m_rules.rows || column < 0 || column >= m_rules.columns;
    return isBeyond ? -1 : row * m_rules.columns + column;
}

bool Reach::isFree(int up, int right) const
{
    const int target = square(up, right);
    return target >= 0 && !m_position.at(target);
}

bool Reach::isEnemy(int up, int right) const
{
    const Position::Piece *other = m_position.at(square(up, right));
    return other && other->isRed() != m_piece.isRed();
}

void Reach::step(int up, int right)
{
    if (isFree(up, right) || isEnemy(up, right))
        add(up, right);
}

void Reach::walk(int up, int right)
{
    int count = 1;
    for (; isFree(count * up, count * right); ++count)
        add(count * up, count * right);
    step(count * up, count * right);
}

void Reach::shoot(int up, int right)
{
    int count = 1;
    while (isFree(count * up, count * right))
        ++count;
    // Steps over the first piece before it looks again.
    do {
        ++count;
    } while (isFree(count * up, count * right));
    if (isEnemy(count * up, count * right))
        add(count * up, count * right);
}
