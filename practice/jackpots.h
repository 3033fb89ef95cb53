#pragma once

#include "net/out_message.h"

#include <QDateTime>
#include <QObject>
#include <QStringList>

class PracticeServer;

// The pots of the games, one for each bet. They grow until somebody wins them, and then everybody
// who plays hears of it.
class Jackpots : public QObject {
public:
    explicit Jackpots(PracticeServer *server);

    struct Pot {
        QString game;
        int bet;
        int amount;
    };
    QList<Pot> pots;
    Pot *find(const QString &game, int bet); // null for a game without this bet

    // Who has won one, the newest last.
    struct Winner {
        QString name;
        Pot pot;
        QDateTime time;
    };
    QList<Winner> winners;

    void grow(Pot &pot, int amount);
    // It begins anew at once; the others hear of it when the winner's own screen has shown it.
    void win(Pot &pot, const QString &winner, double showSeconds = 0);
    void announce(const QString &winner, const QString &game, qint64 bet, qint64 win);

    // Games with an event about their pots.
    QStringList withEvent;

private:
    void growAll();
    void waitForWinner();
    void push(const OutMessage &news);
    static void write(OutMessage &message, const QList<Pot> &pots);

    PracticeServer *m_server;
};
