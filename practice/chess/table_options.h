#pragma once

#include "practice/chess/match.h"

#include <QMap>

namespace Chess {

// What the owner of a table has chosen.
struct TableOptions {
    explicit TableOptions(const QMap<QString, QString> &options);
    // All that clients ask for, also for tables that nobody has made.
    static QMap<QString, QString> complete(QMap<QString, QString> options);

    int matchSeconds; // for each side
    int turnSeconds;  // -1: as long as he likes
    int addedSeconds; // for each move
    Handicap handicap;
};

} // namespace Chess
