/*
 * Gives the pieces, the starting position and the reach of each piece for Chinese chess, open or
 * hidden. Squares count from 0 at red's left corner, nine to a row, so red's half ends at 44.
 * targets() picks the movement by kindOf() and collects squares in a Reach.
 */
#include "chess/chinese_rules.h"

static bool isInPalace(int square)
{
    const int row = square / 9;
    const int column = square % 9;
    return square >= 0 && (row <= 2 || row >= 7) && column >= 3 && column <= 5;
}

static bool isRedHalf(int square)
{
    return square < 45;
}

Rules::Kind ChineseRules::kindOf(int code) const
{
    static constexpr std::pair<Kind, int> kinds[] = {
        {Kind::King, 8},    {Kind::Advisor, 18}, {Kind::Elephant, 26}, {Kind::Rook, 34},
        {Kind::Cannon, 42}, {Kind::Horse, 50},   {Kind::Pawn, 61},
    };
    // The sign is only the colour. Each kind starts at a multiple of 8, all but the king one
    // later: -42 lies in 41 to 42 and is a cannon, while 43 falls into a gap and is None.
    const int size = std::abs(code);
    for (int i = 0; i < int(std::size(kinds)); ++i) {
        const auto &[kind, last] = kinds[i];
        const int first = 8 * (i + 1) + (kind != Kind::King);
        if (size >= first && size <= last)
            return kind;
    }
    return Kind::None;
}

Position ChineseRules::start() const
{
    static constexpr std::pair<int, int> red[] = {
        {8, 4},   {17, 3},  {18, 5},  {25, 2},  {26, 6},  {33, 0},  {34, 8},  {41, 19},
        {42, 25}, {49, 1},  {50, 7},  {61, 27}, {60, 29}, {59, 31}, {58, 33}, {57, 35},
    };
    QList<Position::Piece> pieces;
    for (const auto &[id, square] : red) {
        const bool isOpen = !m_isHidden || kindOf(id) == Kind::King;
        // Mirrors the row and keeps the column: 19 is row 2, column 1, and becomes 7 * 9 + 1 = 64.
        const int opposite = (rows - 1 - square / columns) * columns + square % columns;
        pieces << Position::Piece{id, id, square, isOpen, false};
        pieces << Position::Piece{-id, -id, opposite, isOpen, false};
    }
    return Position(pieces);
}

QList<int> ChineseRules::targets(const Position &position, const Position::Piece &piece) const
{
    Reach reach(*this, position, piece);
    const auto stepInPalace = [&](int up, int right) {
        if (isInPalace(reach.square(up, right)))
            reach.step(up, right);
    };
    switch (kindOf(piece.code)) {
    case Kind::King:
        for (const auto &[up, right] : Straight)
            stepInPalace(up, right);
        break;
    case Kind::Advisor:
        for (const auto &[up, right] : Diagonal) {
            // From square 3 a covered advisor reaches only 13, an open one in the hidden game also
            // 11, outside the palace.
            if (m_isHidden && piece.isOpen)
                reach.step(up, right);
            else
                stepInPalace(up, right);
        }
        break;
    case Kind::Elephant:
        addElephant(reach, piece);
        break;
    case Kind::Rook:
        for (const auto &[up, right] : Straight)
            reach.walk(up, right);
        break;
    case Kind::Cannon:
        for (const auto &[up, right] : Straight) {
            // A cannon moves over free squares but captures across a piece, hence shoot().
            // isFree() must also be false off the board, or the loop wouldn't end.
            for (int count = 1; reach.isFree(count * up, count * right); ++count)
                reach.add(count * up, count * right);
            reach.shoot(up, right);
        }
        break;
    case Kind::Horse:
        for (const auto &[up, right] : HorseJumps) {
            // Division drops the shorter part: a jump of (2, 1) needs (1, 0) free, one of (-1, 2)
            // needs (0, 1).
            if (reach.isFree(up / 2, right / 2)) // its leg
                reach.step(up, right);
        }
        break;
    case Kind::Pawn:
        reach.step(piece.isRed() ? 1 : -1, 0);
        // Sideways only beyond the middle: a red pawn on 29 reaches 38, one on 47 reaches 56, 48
        // and 46.
        if (isRedHalf(piece.square) != piece.isRed()) {
            reach.step(0, 1);
            reach.step(0, -1);
        }
        break;
    default:
        break;
    }
    return reach.squares();
}

void ChineseRules::addElephant(Reach &reach, const Position::Piece &piece) const
{
    for (const auto &[up, right] : Diagonal) {
        const int target = reach.square(2 * up, 2 * right);
        // Outside the hidden game 38 to 58 is refused, as it crosses from row 4 to row 6. Covered
        // elephants needn't be told apart here: from row 0 or 9 they can't get across in one jump.
        const bool staysHome = isRedHalf(target) == isRedHalf(piece.square);
        if (reach.isFree(up, right) && (m_isHidden || staysHome))
            reach.step(2 * up, 2 * right);
    }
}
