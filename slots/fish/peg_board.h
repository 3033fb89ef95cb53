#pragma once

#include <QList>

// Pegs in eighteen rows of fifteen columns, of which each row has every other one. A balloon falls
// from a port above them to an exit below, on each peg to the left or to the right.
namespace PegBoard {

struct Peg {
    int row;
    int column;
};

constexpr int Rows = 18;
constexpr int Columns = 15;
constexpr int Ports = 6;

constexpr int columnOfPort(int port) { return 2 * port + 2; }
constexpr int columnOfExit(int exit) { return 2 * exit + 1; }

// A way that ends there, each of them as likely as any other.
QList<Peg> fall(int port, int exit);

}
