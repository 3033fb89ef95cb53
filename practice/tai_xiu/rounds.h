#pragma once

#include "practice/accounts.h"
#include "practice/tai_xiu/bets.h"

#include <QHash>
#include <QPointer>
#include <QStringList>

#include <array>

class InMessage;
class OutMessage;
class PracticeServer;
class Session;

// Tai Xiu: one room for all players, in which round follows round by day and night. Some dozen
// players who are always there bet as well.
class TaiXiuRounds {
public:
    explicit TaiXiuRounds(PracticeServer *server);

    static constexpr int PrepareSeconds = 5;
    static constexpr int BetSeconds = 30;
    static constexpr int BalanceSeconds = 4;
    static constexpr int ResultSeconds = 15;
    static constexpr int PauseSeconds = 3;
    static constexpr int RoundSeconds
        = PrepareSeconds + BetSeconds + BalanceSeconds + ResultSeconds + PauseSeconds;

    // What falls next, for who wants to see it.
    QList<int> next;
    const QString &phase() const { return m_phase; }
    const std::array<Account, 12> &opponents() const { return m_opponents; }

private:
    struct Result {
        int number;
        std::array<int, 3> dice;
        int sum() const { return dice[0] + dice[1] + dice[2]; }
        int side() const { return sum() > 10 ? TaiXiuBets::Tai : TaiXiuBets::Xiu; }
    };

    void prepare();
    void takeBets();
    void closeBets();
    void balanceBets();
    void throwDice();
    void pay();
    void begin(const QString &phase, int seconds, void (TaiXiuRounds::*next)());
    void after(double seconds, void (TaiXiuRounds::*step)());

    void letOpponentsBet();
    void enter(Session &session);
    void bet(Session &session, InMessage &request);
    void tellOwnBets(Session &session) const;
    void tellReport(Session &session) const;
    void tellMatch(Session &session, InMessage &request) const;

    Result dice(int number);
    // What still lies under the bowl is nobody's business.
    QList<Result> openResults() const;
    void remember(const TaiXiuBets::Stake &stake, const Result &result);
    OutMessage &writeRoad(OutMessage &message) const;
    void tellPots() const;
    void push(const OutMessage &message) const;

    PracticeServer *m_server;
    std::array<Account, 12> m_opponents; // nobody can find them
    QList<QPointer<Session>> m_visitors;
    QString m_phase;
    double m_phaseEnd = 0;
    TaiXiuBets m_bets;
    QList<Result> m_results; // the oldest first
    QHash<const Account *, QList<QStringList>> m_ownBets; // the newest first
};
