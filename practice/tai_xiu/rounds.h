/*
 * Declares the rounds of a dice game on top of EndlessRounds: the length of each phase, the steps
 * that follow one another and the answers to clients. All of them share the bets of the current
 * round and the list of past results.
 */
#pragma once

#include "practice/endless_rounds.h"
#include "practice/tai_xiu/bets.h"

class InMessage;

// Players bet on the sum of three dice, big or small.
class TaiXiuRounds : public EndlessRounds {
public:
    explicit TaiXiuRounds(PracticeServer *server);

    static constexpr int PrepareSeconds = 5;
    static constexpr int BetSeconds = 30;
    static constexpr int BalanceSeconds = 4;
    static constexpr int ResultSeconds = 15;
    static constexpr int PauseSeconds = 3;
    // 57 seconds for a whole round, the pause included.
    static constexpr int RoundSeconds
        = PrepareSeconds + BetSeconds + BalanceSeconds + ResultSeconds + PauseSeconds;

private:
    struct Result {
        int number;
        std::array<int, 3> dice;
        int sum() const { return dice[0] + dice[1] + dice[2]; }
        // 11 to 18 is Tai and 3 to 10 is Xiu, which splits the 216 throws evenly.
        int side() const { return sum() > 10 ? TaiXiuBets::Tai : TaiXiuBets::Xiu; }
    };

    void prepare();
    void takeBets();
    void closeBets();
    void balanceBets();
    void throwDice();
    void pay();

    void enter(Session &session);
    void bet(Session &session, InMessage &request);
    void tellOwnBets(Session &session) const;
    void tellReport(Session &session) const;
    void tellMatch(Session &session, InMessage &request) const;

    // What still lies under the bowl is nobody's business.
    QList<Result> openResults() const;
    void rememberBet(const TaiXiuBets::Stake &stake, const Result &result);
    OutMessage &writeRoad(OutMessage &message) const;
    void tellPots() const;

    TaiXiuBets m_bets;
    // Never empty once the constructor has run; other methods use last() unchecked.
    QList<Result> m_results; // the oldest first
};
