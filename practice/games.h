#pragma once

#include "practice/game_table.h"

// What can be played at the tables, one line for each.
struct TableGame {
    QString code;
    QString name;
    int seats;
    int betsNeeded; // what a player must have to sit down, in bets
    std::unique_ptr<GameRules> (*rules)(PracticeServer *server, GameTable &table);
    QList<Command> commands; // that its players send
};

const QList<TableGame> &tableGames();
// Null for a code that none of them has.
const TableGame *findTableGame(const QString &code);
