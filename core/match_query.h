#pragma once

#include "net/in_message.h"
#include "net/out_message.h"

#include <QDate>

#include <optional>

// As the server reads and writes days: 05-03-2024.
inline QString writtenDay(QDate day)
{
    return day.toString(QStringLiteral("dd-MM-yyyy"));
}

// Which of his past matches a player wants to see.
struct MatchQuery {
    static constexpr int LastPage = 255;

    QString game{QStringLiteral("all")}; // or its code
    QDate firstDay;
    QDate lastDay;
    int page = 1;
};

struct PastMatch {
    qint64 number = 0;
    std::array<QString, 5> texts; // as the server words them for each game
};

struct MatchPage {
    QList<PastMatch> matches;
    // The games that can be asked for, in the same order.
    QStringList gameNames;
    QStringList gameCodes;
};

// What he searches up to today goes up to now, also where it is already tomorrow for the server: it counts days
// by the clock of Vietnam.
QDate lastDayForServer(QDate lastDay);
OutMessage questionFor(const MatchQuery &query);
std::optional<MatchPage> readMatchPage(InMessage &message);
