#include "slots/fish/peg_board.h"

#include "engine/random.h"

#include <array>

QList<PegBoard::Peg> PegBoard::fall(int port, int exit)
{
    // How many ways lead from each peg to the exit. Outside the columns, at 0 and at the end, none do.
    std::array<std::array<int, Columns + 2>, Rows> ways{};
    ways[Rows - 1][columnOfExit(exit) + 1] = 1;
    for (int row = Rows - 2; row > 1; --row) {
        for (int column = 1; column <= Columns; ++column)
            ways[row][column] = ways[row + 1][column - 1] + ways[row + 1][column + 1];
    }

    int column = columnOfPort(port);
    QList<Peg> pegs{{0, column}, {2, column}}; // between the two of the row that it passes
    for (int row = 3; row < Rows; ++row) {
        const int toLeft = ways[row][column];
        const int toRight = ways[row][column + 2];
        column += randomBelow(toLeft + toRight) < toLeft ? -1 : 1;
        pegs << Peg{row, column};
    }
    return pegs;
}
