#pragma once

#include "practice/deck.h"

#include <QHash>
#include <QObject>

struct Account;
class InMessage;
class OutMessage;
class PracticeServer;
class Session;

// Cao Thap: is the next card higher or lower? One deck serves a whole round, the ace is its highest
// card, and an equal one suits both directions. A right guess pays what it was worth by the cards that
// are left. A round waits for a player whose connection is lost, until its time is over.
class HigherLower : public QObject {
public:
    explicit HigherLower(PracticeServer *server);

    enum Choice { Lower, Higher, Begin };

    struct Round {
        int bet = 0;
        qint64 won = 0;
        Cards drawn;
        Cards deck;
        double due = 0; // then it ends by itself

        // What he has after a right guess; 0 if no card is left that could make it right.
        qint64 prizeFor(Choice choice) const;
        bool suits(int card, Choice choice) const;
        // Those with which the round began: they count for the pot.
        Cards aces() const;
        bool isComplete() const;
    };

    // What comes next, for who wants to see it.
    Cards next;

private:
    void tell(Session &session, InMessage &request) const;
    void play(Session &session, InMessage &request);
    void draw(Session &session, Round &round, Choice choice);
    void takeMoney(Session &session);
    // Pays, and tells what the round has brought.
    OutMessage end(Account &player, double showSeconds);
    void endInTime(Account &player);

    PracticeServer *m_server;
    QHash<qint64, Round> m_rounds; // by player
};
