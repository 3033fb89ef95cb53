#pragma once

#include "net/command.h"

#include <QString>

struct Account;
class PracticeServer;
class Session;

// Plays against the house: reels, dice, wheels. What a stake has won can be staked again at once: the
// client holds the news back until it has shown it. A server with other habits waits for that.
class House {
public:
    explicit House(PracticeServer *server) : m_server(server) {}

    // False if he can't pay; the request has been refused then.
    bool take(Session &session, Command command, qint64 stake);
    bool take(Account &player, qint64 stake);
    void pay(Account &player, qint64 win, double showSeconds = 2);
    // For the player's history and the rankings; the number of the round.
    qint64 record(Account &player, const QString &game, qint64 bet, qint64 stake, qint64 win);
    // The whole pot of this bet, which begins anew.
    qint64 payPot(Account &player, const QString &game, int bet, double showSeconds = 2);
    // A part of each stake goes into it.
    void feedPot(const QString &game, int bet, qint64 stake);

private:
    PracticeServer *m_server;
};
