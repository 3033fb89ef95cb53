#pragma once

#include "net/command.h"
#include "practice/accounts.h"

#include <QHash>
#include <QPointer>
#include <QStringList>

#include <array>
#include <functional>

class OutMessage;
class PracticeServer;
class Session;

// One room for all players, in which round follows round by day and night. Some dozen players who are
// always there bet as well. The last of them doesn't: he keeps the bank, in which all stakes and fees
// lie. The house would seem to win and lose all day otherwise, also while no client plays.
class EndlessRounds {
public:
    explicit EndlessRounds(PracticeServer *server);

    const QString &phase() const { return m_phase; }
    const std::array<Account, 12> &opponents() const { return m_opponents; }

    // What falls next, for who wants to see it: 1 to 6.
    QList<int> next;

protected:
    using Step = std::function<void()>;

    void begin(const QString &phase, int seconds, const Step &next);
    int secondsLeft() const;
    void after(double seconds, const Step &step) const;
    std::array<int, 3> threeDice();

    void letIn(Session &session);
    void letOut(Session &session) { m_visitors.removeAll(&session); }
    // Null for who isn't here.
    Session *visitor(const Account &player) const;
    void push(const OutMessage &message) const;

    // False if he can't pay; the request has been refused then.
    bool takeStake(Session &session, Command command, qint64 stake);
    void payOut(Account &player, qint64 chips);

    // Each comes within this time, with a small part of what he has.
    void letOpponentsBet(int seconds, const std::function<void(Account &, qint64 stake)> &bet);

    // The player's own bets, the newest first.
    void remember(Account &player, const QStringList &bet);
    void writeOwnBets(const Account &player, OutMessage &answer) const;

    PracticeServer *const m_server;

private:
    Account &bank() { return m_opponents.back(); }

    QString m_phase;
    double m_phaseEnd = 0;
    std::array<Account, 12> m_opponents;
    QList<QPointer<Session>> m_visitors;
    QHash<const Account *, QList<QStringList>> m_ownBets;
};
