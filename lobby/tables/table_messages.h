#pragma once

#include "net/in_message.h"

#include <QHash>

#include <optional>

// A table in the list of its zone.
struct ZoneTable {
    int id = 0;
    QString name;
    int type = 0;
    int betLevel = 0;
    int seatsTaken = 0;
    bool isWaiting = false;
    bool isLocked = false;
};

std::optional<QList<ZoneTable>> readZoneTables(InMessage &reply);

// The options of a table as its owner chose them, behind the players who sit there.
std::optional<QHash<QString, QString>> readTableOptions(InMessage &reply);
