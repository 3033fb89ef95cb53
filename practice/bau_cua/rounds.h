#pragma once

#include "practice/endless_rounds.h"

class InMessage;

// Players bet on what three dice will show: a gourd, a shrimp, a crab, a fish, a rooster or a deer.
// The house pays each stake back, and once more for each die that shows its picture.
class BauCuaRounds : public EndlessRounds {
public:
    explicit BauCuaRounds(PracticeServer *server);

    static constexpr int PrepareSeconds = 3;
    static constexpr int BetSeconds = 25;
    static constexpr int ShakeSeconds = 6;
    static constexpr int ResultSeconds = 3;
    static constexpr int PaidSeconds = 5;
    static constexpr int PauseSeconds = 1;
    static constexpr int RoundSeconds = PrepareSeconds + BetSeconds + ShakeSeconds + ResultSeconds
                                        + PaidSeconds + PauseSeconds;

private:
    static constexpr int Faces = 6;
    using Stakes = std::array<qint64, Faces>;
    struct Result {
        int number;
        std::array<int, 3> dice;
        QString text() const; // Tôm-Tôm-Gà
    };

    void prepare();
    void takeBets();
    void shake();
    void showResult();
    void pay();
    void end();

    void enter(Session &session);
    void bet(Session &session, InMessage &request);
    void tellOwnBets(Session &session) const;
    void tellFaces(Session &session) const;

    // With the stake itself.
    static qint64 won(qint64 stake, int face, const Result &result);
    // Pays the player, and says what he got for each picture.
    QString settle(Account &player, const Stakes &stakes);
    qint64 pot(int face) const;
    int players(int face) const;
    OutMessage &writeResults(OutMessage &message) const;
    void tellPots() const;

    QHash<Account *, Stakes> m_bets;
    QList<Result> m_results; // the oldest first
};
