#pragma once

#include "engine/routine.h"
#include "net/in_message.h"

#include <optional>

// Where the server sees the player: the end of the path that it tells.
struct CurrentPlace {
    QString type; // "table", or what lies above the tables
    QString id;
    QString name;
};

std::optional<CurrentPlace> readCurrentPlace(InMessage &path);

// For who is on his way and may get no answer: the server is asked where he is until this is stopped.
RoutineHandle followPlace(QObject *asker, const std::function<void(const CurrentPlace &)> &onPlace);
