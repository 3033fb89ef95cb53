#pragma once

#include "practice/deck.h"
#include "practice/game_table.h"

#include <functional>

// A game that is played in matches, whatever its rules: opponents for a player who is alone, the
// countdown, a time for each turn, the payments, and then the next match.
class MatchGame : public GameRules {
public:
    MatchGame(PracticeServer *server, GameTable &table) : m_server(server), m_table(table) {}

    void joined(int slot) override;
    // His own turn goes on: he may come back before it is over.
    void left(int slot) override;

protected:
    virtual void deal(const QList<int> &players) = 0;
    // After the deal and each move: gives the next turn, or finishes the match.
    virtual void goOn() = 0;
    // Moves for a player who has no client now, or whose time has run out.
    virtual void moveFor(int slot, bool isAsleep) = 0;

    // He has so long; opponents, and whoever isn't asked, as long as they think.
    void giveTurn(int slot, int seconds, bool isAsked = true);
    // All move at the same time, and each for himself; the game goes on when it has heard of all.
    void giveTurnToAll(int seconds);
    // Then, whoever plays without a client moves again after this time.
    void thinkBesideOthers(int slot, double seconds);
    QList<int> players() const; // by slot, also who has left in the middle
    // Only one thing is waited for at a time.
    void wait(double seconds, std::function<void()> action);
    // Nobody's turn: something is shown before the game goes on.
    void pause(double seconds, std::function<void()> action);
    void enterState(int slot, int state);
    // What a player can do in it: the commands and their names.
    struct Action {
        QString command;
        QString name;
    };
    static void writeState(OutMessage &answer, int state, const QString &name, bool takesOneCard,
                           const QList<Action> &actions);
    // Over the seat or in the middle of the table.
    void announce(int slot, const QString &attribute) const;
    // As a board has them: open with their ids, or only counted.
    static void writeCards(OutMessage &answer, const Cards &cards, bool isOpen);
    // It may be his best one today.
    void noteHand(int slot, const Cards &hand) const;
    // As much of it as he has.
    void pay(int from, int to, int bets);
    // Into the middle, at most what he has: it leaves his balance at once and counts in his result,
    // as does what he gets out of it.
    qint64 stake(int slot, qint64 chips);
    void collect(int slot, qint64 chips);
    // The same for who stands behind the bets of others, but nobody is told before he gets out of the
    // middle what is left of it: he would seem to be losing.
    void pledge(int slot, qint64 chips);
    // When the last cards have landed the game shows its result and pays; the end of the match is
    // told once that has been seen. Places count from 1 for the first, by slot.
    void finish(const QMap<int, int> &places, std::function<void()> settle, double showSeconds = 0);
    // Where only one wins; without one it is a draw.
    void finish(int winner, std::function<void()> settle);

    PracticeServer *const m_server;
    GameTable &m_table;

private:
    enum class Phase { Waiting, Counting, Playing, Resting };
    static constexpr int Everybody = -3; // whose turn it is

    int people() const;
    bool hasClient(int slot) const;
    void prepare();
    void inviteOpponent();
    // Whoever can't pay the stakes any more goes, but opponents have a bank.
    void checkStakes();
    void start();
    void end(const QMap<int, int> &places);
    void tellResults(const QMap<int, int> &places) const;

    Phase m_phase = Phase::Waiting;
    int m_turn = GameTable::Watcher;
    QMap<int, qint64> m_results; // in chips, by slot
    QMap<int, qint64> m_stakes; // what came out of the middle, less what went in
    QMap<int, qint64> m_balance; // of the whole match, with what was paid on the way
    int m_step = 0;
    bool m_isInviting = false;
};
