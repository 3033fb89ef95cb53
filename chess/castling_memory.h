#pragma once

#include <QString>

class Position;

// The board as the server tells it doesn't say who may still castle. The device remembers who has
// lost that right, also while the game is closed, but for one match only.
namespace CastlingMemory {

void begin(const QString &match);
// In another match than the one before nothing is lost yet, as far as anybody knows here.
void restore(const QString &match, Position &position);
void lose(bool isWhite);

} // namespace CastlingMemory
