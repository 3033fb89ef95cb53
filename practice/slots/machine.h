/*
 * Holds what one game remembers between requests: free spins by player, real spins and invented
 * ones. A request becomes a Play, the play a Result, and the result a Spin for honours and
 * history. Values, bonuses and the next wish are shared from outside by reference.
 */
#pragma once

#include "practice/slots/bonuses.h"

#include <QDateTime>

#include <variant>

namespace Slots {

// One game: its spins, free spins and honours.
class Machine {
public:
    // What a test wants to see next: how the spin ends, or its cells.
    using Next = std::variant<Outcome, QList<int>>;

    Machine(PracticeServer *server, const Values &values, Bonuses &bonuses, Next &next);

private:
    // What is bet on which lines, counted from 0.
    struct Play {
        int bet = 0;
        QList<int> lines;
        bool isTrial = false;
    };
    // The play is kept whole, so each free spin repeats the bet and lines that won it.
    struct FreeSpins {
        qint64 player;
        Play play;
        int left;
    };
    struct Spin {
        QString name;
        int bet;
        qint64 won;
        bool isPot;
        bool isBig;
        QDateTime time;
        qint64 player = 0; // none for those who play without a client
    };

    void tellInfo(Session &session) const;
    void spin(Session &session, InMessage &request);
    bool read(InMessage &request, Play &play) const;
    bool takeStake(Session &session, const Play &play, qint64 stake);
    Result drawNext(const Play &play);
    qint64 pay(Account &player, const Play &play, const Result &result, qint64 stake);
    void answer(Session &session, const Play &play, const Result &result, qint64 won);

    FreeSpins *freeSpinsOf(const Account &player, int bet);
    void countFreeSpins(const Account &player, const Play &play, bool wasFree, int won);
    void tellFreeSpins(Session &session, InMessage &request);

    void tellHonours(Session &session);
    void tellHistory(Session &session) const;
    void letOthersWin();

    PracticeServer *m_server;
    const Values &m_values;
    Bonuses &m_bonuses;
    // Shared by all machines; drawNext() resets it.
    Next &m_next;
    QList<FreeSpins> m_freeSpins;
    // In order of play and only added to, since the history numbers spins by their place here.
    QList<Spin> m_spins;
    QList<Spin> m_othersSpins;
};

}
