#pragma once

#include "net/in_message.h"

#include <optional>

// Where the server sees the player: the end of the path that it tells.
struct CurrentPlace {
    QString type; // "table", or what lies above the tables
    QString id;
    QString name;
};

std::optional<CurrentPlace> readCurrentPlace(InMessage &path);
