#pragma once

#include "practice/deck.h"

#include <QString>

class InMessage;
class PracticeServer;
class Session;

// Mini Poker: five cards from a fresh deck, paid by a fixed table.
class PokerReels {
public:
    explicit PokerReels(PracticeServer *server);

    struct Prize {
        QString hand;
        double bets = 0; // what it pays, in stakes
        bool isBig = false;
        bool isPot = false;
    };
    static Prize prizeOf(const Cards &cards);

    // What comes next, for who wants to see it.
    Cards next;

private:
    void tellLevels(Session &session) const;
    void deal(Session &session, InMessage &request);

    PracticeServer *m_server;
};
