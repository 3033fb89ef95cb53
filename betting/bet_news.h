#pragma once

#include "betting/bet_round.h"
#include "betting/notice_bubble.h"
#include "windows/floating_game.h"

// What becomes of bets that the player has sent from a window. It stands in the notice there; who has closed
// the window reads it beside the table at which he plays.
void tellOfBet(const FloatingGame *game, NoticeBubble *notice, const QString &text);
// From now on of each that is refused, or that the server doesn't seem to have.
void tellOfFailedBets(const FloatingGame *game, NoticeBubble *notice, const BetRound *bets, Command bet);
