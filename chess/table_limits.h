#pragma once

#include "net/in_message.h"

#include <optional>

// What the players of a table have agreed on.
struct TableLimits {
    int betLevel = 0; // the place of the bet in the game's list
    int matchMinutes = 0;
    int moveSeconds = 0; // 1 or -1: as long as he likes

    QString text() const;
};

std::optional<TableLimits> readTableLimits(InMessage &reply);
