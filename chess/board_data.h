#pragma once

#include "chess/rules.h"

class InMessage;

// The board as the server tells it with the data of a table and at the start of a match. Whether
// kings and rooks have moved isn't part of it. What has just been dealt face down moves as the piece
// on whose square it stands. A server that names no piece leaves them where every match begins.
Position readBoard(InMessage &message, const Rules &rules, bool isDealt = false);
// Both kings stand there, or nobody has moved yet. The answer to the owner's request doesn't read like that.
bool readsAsStart(InMessage &push, const Rules &rules);
