#pragma once

#include "practice/xi_dach/rules.h"

#include <QString>

#include <array>

namespace XiDach {

// One match: all bet against the dealer, get two cards and take more, then the dealer does, and
// each hand is compared with his. It knows nothing of clients, clocks and balances.
class Match {
public:
    static constexpr int Seats = 6;
    enum class Phase { Betting, Drawing, Dealer, Over };
    enum class Action { Bet, Hit, Stay };

    Match(const Cards &deck, const QList<int> &players, int dealer);

    Phase phase() const { return m_phase; }
    int dealer() const { return m_dealer; }
    // The dealer comes last.
    const QList<int> &players() const { return m_players; }
    bool plays(int seat) const { return m_players.contains(seat); }
    bool isAsked(int seat) const; // he still has something to do in this phase
    const Cards &hand(int seat) const { return m_hands[seat]; }
    Score score(int seat) const;
    // For all to see: at the end, and a hand that needs no more cards to beat most others.
    bool isOpen(int seat) const;
    qint64 bet(int seat) const { return m_bets[seat]; } // in chips

    // Why the player may not do it, or nothing.
    QString objection(int seat, Action action) const;
    void placeBet(int seat, qint64 chips);
    int hit(int seat); // the card
    void stay(int seat);

    // Against the dealer: won, lost or drawn.
    int result(int seat) const { return compare(score(seat), score(m_dealer)); }

private:
    void finishMove(int seat);
    void deal();
    bool isNatural(int seat) const { return score(seat).kind >= Kind::Natural; }

    Cards m_deck;
    QList<int> m_players;
    int m_dealer;
    Phase m_phase = Phase::Betting;
    QList<int> m_asked; // seats
    std::array<Cards, Seats> m_hands;
    std::array<qint64, Seats> m_bets{};
};

} // namespace XiDach
