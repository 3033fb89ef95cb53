#pragma once

#include "practice/betting_round.h"

#include <QRandomGenerator>

// What a sensible player does whose turn it is. The chance is that of beating any one rival, as far
// as he can know: a good one raises, a bad one folds to a large bet, and now and then he bluffs.
// Amounts are whole bets of the table.
void playTurn(BettingRound &bets, double chance, qint64 tableBet, QRandomGenerator &random);
