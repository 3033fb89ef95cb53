#pragma once

#include "practice/match_game.h"
#include "practice/xoc_dia/round.h"

#include <optional>

namespace XocDia {

// Xoc Dia at a table, round after round: the owner deals for a while, and then the next player. All
// stakes, and what the dealer can lose, lie in the middle, so that nobody wins what isn't there.
class Game : public MatchGame {
public:
    Game(PracticeServer *server, GameTable &table);

    void request(int slot, Session &session, Command command, InMessage &message) override;
    void writeStates(OutMessage &answer) const override;
    void writeBoard(OutMessage &answer, int slot) const override;
    void tellRest(Session &session) const override;
    bool keepsBoard() const override { return true; }
    Clock clock() const override { return Clock::LeftAndLength; }

    enum State { Between, Shaking = 2, Betting, Selling, Buying };
    State state() const { return m_state; }
    const Round &round() const { return *m_round; }
    // Red coins of the last rounds, the oldest first.
    const QList<int> &past() const { return m_past; }

    // How many coins fall red side up next, for who wants to see it.
    std::optional<int> next;

private:
    struct Offer {
        int from;
        int to;
        int units;
        int door;
        bool operator==(const Offer &) const = default;
    };

    int throwOfCoins() const; // how many fall red side up
    void deal(const QList<int> &players) override;
    void goOn() override;
    void moveFor(int, bool) override {} // nobody has to do anything

    void enter(State state, int seconds, void (Game::*next)());
    void takeBets();
    void closeBets();
    void closeSale();
    void throwCoins();
    void tellResult();
    void payOut();

    // Each does what was asked, or says why not.
    QString bet(int slot, int units, int door);
    QString takeBack(int slot);
    QString sell(int slot, int door);
    QString buy(int slot, int door);
    QString offerSideBet(const Offer &offer);
    QString takeSideBet(const Offer &offer);

    // For those who play without a client.
    void letOpponentsBet();
    void letOpponent(int slot, double seconds, const std::function<void()> &act);

    bool has(int slot, qint64 chips) const;
    // Into the middle, or back out of it.
    void hold(int slot, qint64 more);
    void holdRisk();
    bool dealerCanPay(const Round &round) const;
    void tell(int slot, const QString &action, const QString &what) const;
    OutMessage sale() const;
    OutMessage purchase() const;

    std::optional<Round> m_round;
    State m_state = Between;
    QMap<int, qint64> m_held; // in the middle, by slot
    QList<Offer> m_offers;
    QList<int> m_past;
    int m_reds = 0;
    int m_dealt = 0; // rounds of this dealer
    int m_number = 0;
};

} // namespace XocDia
