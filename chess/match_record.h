#pragma once

#include "chess/rules.h"
#include "table/seat_player.h"

#include <QDateTime>

class InMessage;

// A match as the server has written it down, to be watched again.
struct MatchRecord {
    enum class End { Open = 0, NoMoves = 3, Time = 4, Surrender = 5, Agreed = 6, Draw = 7 };

    // A covered piece shows what it is: the mover, or the one that he takes.
    struct Reveal {
        bool isRed = false;
        int code = 0;
    };
    struct Move {
        int from = -1;
        int to = -1;
        int promotion = 0; // the code of what the pawn becomes, as if it were white
        QList<Reveal> reveals = {};
    };

    qint32 bet = 0;
    QList<SeatPlayer> players; // red or white first
    QDateTime start;
    std::optional<qint64> seconds;
    QString red;
    QString black;
    QString first; // who began
    QString winner;
    int end = int(End::Open);
    QList<Move> moves;

    bool isDraw() const { return end == int(End::Agreed) || end == int(End::Draw); }
    QString loser() const { return winner == red ? black : red; }
};

std::optional<MatchRecord> readMatchRecord(InMessage &reply, const Rules &rules);
