#pragma once

#include "net/in_message.h"
#include "net/out_message.h"
#include "slots/machine/spin.h"

#include <QLatin1StringView>

#include <span>

// The lines on which a slot pays: for each the row of its cell on every reel, counted from 1.
using PayLines = std::span<const QLatin1StringView>;

// Those of the slots with five reels and three rows.
extern const PayLines twentyLines;

// Cells are numbered reel by reel, each from the top.
QList<int> cellsOf(QLatin1StringView line, int rows);

// A line that has won, as a slot with such lines is told of it; nothing if there is no such line.
std::optional<WinningLine> winOn(PayLines lines, int line, int symbol, const QList<int> &symbols);

// What the slots with such lines have alike in their messages: the bet with its lines, and the symbols
// with the lines that won. A line that isn't in the table is paid all the same, but can't be drawn.
void writeStake(OutMessage &message, const Stake &stake);
void readSymbols(InMessage &answer, PayLines lines, SpinResult &result);
