#pragma once

#include "net/in_message.h"

#include <QHash>

#include <optional>

// Of a game, by levels.
std::optional<QList<qint32>> readBets(InMessage &reply);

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

ZoneTable readZoneTable(InMessage &message);
std::optional<QList<ZoneTable>> readZoneTables(InMessage &reply);

// Who sits at a table, and how its owner has set it up.
struct ZoneTableData {
    struct Player {
        QString name;
        int avatar = 0;
        qint64 chips = 0;
    };
    QList<Player> players;
    QHash<QString, QString> options;
    int betLevel = 0;
};

std::optional<ZoneTableData> readZoneTableData(InMessage &reply);
