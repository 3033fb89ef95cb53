/*
 * Lists where the men of one side may go, appending to the caller's vector. collect() gives each
 * man a Collector, which turns steps up and right into squares and adds the moves; the rules then
 * pick collectWestern() or collectChinese(). Rows count from red's edge, so up is ahead for red
 * and back for black. Whether a move leaves the own king attacked isn't looked at here.
 */
#include "practice/chess/board.h"

// How each kind of man goes.

namespace Chess {

static constexpr int straight[4][2] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
static constexpr int diagonal[4][2] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};

// One man's view of the board. It holds references, so the board and the vector must outlive it.
// Row and column are computed from the members above them, which therefore have to stay first.
struct Board::Collector {
    const Board &board;
    const int from;
    std::vector<Move> &moves;
    const int row = from / board.columns;
    const int column = from % board.columns;

    // Row and column are tested apart, so that a step over the right edge gives -1 and not the
    // first square of the next row. isEmpty() and isEnemy() are both false for -1, so go() takes
    // it and adds nothing.
    int at(int up, int right) const
    {
        const int toRow = row + up;
        const int toColumn = column + right;
        return toRow < 0 || toColumn < 0 || toRow >= board.rows || toColumn >= board.columns
                   ? -1
                   : toRow * board.columns + toColumn;
    }
    bool isEmpty(int square) const { return square >= 0 && !board.men[square].id; }
    bool isEnemy(int square) const
    {
        return square >= 0 && board.men[square].id
               && board.men[square].side() != board.men[from].side();
    }
    void add(int square) { moves.push_back({std::int8_t(from), std::int8_t(square)}); }
    void go(int square)
    {
        if (isEmpty(square) || isEnemy(square))
            add(square);
    }
    void slide(const int (&way)[2])
    {
        int up = way[0];
        int right = way[1];
        for (; isEmpty(at(up, right)); up += way[0], right += way[1])
            add(at(up, right));
        go(at(up, right));
    }
    // Goes to empty squares before the first man, and can take only the second. With men 3 and 6
    // steps away it adds 1 and 2, passes over 4 and 5, and adds 6 if an enemy stands there.
    void fire(const int (&way)[2])
    {
        int between = 0;
        for (int i = 1; at(i * way[0], i * way[1]) >= 0 && between < 2; ++i) {
            const int square = at(i * way[0], i * way[1]);
            if (isEmpty(square) && between == 0)
                add(square);
            else if (!isEmpty(square) && ++between == 2 && isEnemy(square))
                add(square);
        }
    }
};

void Board::collect(Side side, std::vector<Move> &moves) const
{
    for (int from = 0; from < squares(); ++from) {
        const Man &man = men[from];
        // A tied man is left out, so he has no moves at all.
        if (!man.id || man.side() != side || man.isTied)
            continue;
        Collector to{*this, from, moves};
        if (rules == Rules::Western)
            collectWestern(from, to);
        else
            collectChinese(from, to);
    }
}

void Board::collectChinese(int from, Collector &to) const
{
    const Man &man = men[from];
    const bool isRed = man.side() == Red;
    const auto isInPalace = [&](int square) {
        // Rows from his own edge: black's row 7 has depth 2, the last one inside the palace.
        const int depth = isRed ? square / 9 : 9 - square / 9;
        return square >= 0 && depth < 3 && square % 9 > 2 && square % 9 < 6;
    };
    const auto isAtHome = [&](int square) { return (square / 9 < 5) == isRed; };
    // Under the hidden rules an advisor may leave the palace once he is uncovered.
    const bool isFree = rules == Rules::Hidden && !man.isCovered;
    switch (man.kind) {
    case Kind::King:
        for (const auto &[up, right] : straight) {
            if (isInPalace(to.at(up, right)))
                to.go(to.at(up, right));
        }
        break;
    case Kind::Advisor:
        for (const auto &[up, right] : diagonal) {
            if (isFree || isInPalace(to.at(up, right)))
                to.go(to.at(up, right));
        }
        break;
    case Kind::Elephant:
        for (const auto &[up, right] : diagonal) {
            const int target = to.at(2 * up, 2 * right);
            // The square halfway must be empty. Outside the hidden rules he also has to stay on
            // his own half.
            if (target >= 0 && to.isEmpty(to.at(up, right))
                && (rules == Rules::Hidden || isAtHome(target)))
                to.go(target);
        }
        break;
    case Kind::Rook:
        for (const auto &way : straight)
            to.slide(way);
        break;
    case Kind::Cannon:
        for (const auto &way : straight)
            to.fire(way);
        break;
    case Kind::Horse: // one step straight, if nobody stands there, and one aslant
        for (int i = 0; i < 4; ++i) {
            const auto &[up, right] = straight[i];
            if (!to.isEmpty(to.at(up, right)))
                continue;
            // A first step of (1, 0) leads to (2, 1) and (2, -1); one of (0, 1) leads to (1, 2)
            // and (-1, 2).
            to.go(to.at(2 * up + right, 2 * right + up));
            to.go(to.at(2 * up - right, 2 * right - up));
        }
        break;
    case Kind::Pawn:
        to.go(to.at(isRed ? 1 : -1, 0));
        // Sideways only after he has left his own five rows.
        if (!isAtHome(from)) {
            to.go(to.at(0, -1));
            to.go(to.at(0, 1));
        }
        break;
    default:
        break;
    }
}

void Board::collectWestern(int from, Collector &to) const
{
    const Kind kind = men[from].kind;
    if (kind == Kind::Pawn) {
        collectPawn(from, to);
    } else if (kind == Kind::Horse) {
        for (int up = -2; up <= 2; ++up) {
            for (int right = -2; right <= 2; ++right) {
                // Only the eight offsets made of a 1 and a 2 give 1 + 4 = 5.
                if (up * up + right * right == 5)
                    to.go(to.at(up, right));
            }
        }
    } else if (kind == Kind::King) {
        for (const auto &ways : {&straight, &diagonal}) {
            for (const auto &[up, right] : *ways)
                to.go(to.at(up, right));
        }
        collectCastling(from, to);
    } else {
        for (int i = 0; i < 4; ++i) {
            // The queen passes both tests and so gets all eight ways.
            if (kind != Kind::Bishop)
                to.slide(straight[i]);
            if (kind != Kind::Rook)
                to.slide(diagonal[i]);
        }
    }
}

void Board::collectPawn(int from, Collector &to) const
{
    const bool isRed = men[from].side() == Red;
    const int ahead = isRed ? 1 : -1;
    const auto add = [&](int square) {
        // On the last row one step becomes four moves, one for each kind he may turn into.
        if (square / columns != (isRed ? 7 : 0)) {
            to.add(square);
            return;
        }
        for (const Kind kind : {Kind::Queen, Kind::Rook, Kind::Bishop, Kind::Horse})
            to.moves.push_back({std::int8_t(from), std::int8_t(square), kind});
    };
    if (to.isEmpty(to.at(ahead, 0))) {
        add(to.at(ahead, 0));
        // Lies inside the first test, so that he can't jump over a man.
        if (to.row == (isRed ? 1 : 6) && to.isEmpty(to.at(2 * ahead, 0)))
            add(to.at(2 * ahead, 0));
    }
    for (const int side : {-1, 1}) {
        const int square = to.at(ahead, side);
        // Only the enemy of who has just passed there can take him.
        const bool passes = square >= 0 && square == passed && to.row == (isRed ? 4 : 3);
        // The passed square is empty, so isEnemy() alone would miss it. A red pawn on 36 (row 4)
        // may go to 43 if that was passed; the row keeps red's own pawns on row 1 from doing so
        // behind a red one.
        if (to.isEnemy(square) || passes)
            add(square);
    }
}

void Board::collectCastling(int from, Collector &to) const
{
    const bool isRed = men[from].side() == Red;
    if (from != (isRed ? 4 : 60))
        return;
    const auto isWayFree = [&](std::initializer_list<int> steps) {
        for (const int step : steps) {
            if (men[from + step].id)
                return false;
        }
        return true;
    };
    const int first = isRed ? 0 : 2;
    // Each side has two flags, the first for the way towards column 0, where three squares must be
    // empty. The rooks aren't looked at, so the flags have to stand for them. The move holds only
    // the king's two steps; whoever plays it has to bring the rook.
    if (castling[first] && isWayFree({-1, -2, -3}))
        to.add(from - 2);
    if (castling[first + 1] && isWayFree({1, 2}))
        to.add(from + 2);
}

} // namespace Chess
