#pragma once

#include <QString>

#include <optional>

// A match in which the player had a seat when the connection was lost. It may go on without him, so that
// his next log-in leads back to it.
struct LostMatch {
    qint64 playerId = 0;
    QString game;
    int zone = 0;
    int table = 0;
    QString password;
    qint64 bet = 0;
};

inline std::optional<LostMatch> lostMatch; // until he sees a table, or it is gone, or he wants something else
// While its table is still open.
void noteLostMatch();
