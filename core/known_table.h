#pragma once

#include "net/out_message.h"

#include <optional>

// All that leads to a table, and back to it.
struct KnownTable {
    QString game;
    int zone = 0;
    std::optional<int> number = {}; // a new one gets it from the server
    QString password = {};
    bool plays = true; // or wants to watch
    int betLevel = 0; // the place of its bet in the game's list
    qint64 bet = 0;
    int maxBet = 0;
    int places = 0; // 0 for as many as the game has

    QString path() const;
    OutMessage entry() const;
};
