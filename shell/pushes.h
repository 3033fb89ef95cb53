#pragma once

class QObject;

// What the server tells the player by itself, whatever scene is open: his balance, the jackpots,
// alerts, letters, invitations, and what became of a slot game.
void hearPushes(QObject *shell);
