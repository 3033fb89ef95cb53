#pragma once

#include "practice/tien_len/rules.h"

#include <array>

namespace TienLen {

// One match, from the deal until somebody has no cards left. It keeps to the rules and knows what
// is to be paid, in bets; nothing of clients and clocks.
class Match {
public:
    static constexpr int Seats = 4;
    static constexpr int CardsEach = 13;
    using Hands = std::array<Cards, Seats>; // of nobody: empty

    struct Payment {
        int from;
        int to;
        int bets;
    };

    // Whoever won the last match leads, else whoever has the lowest card, and with that card.
    explicit Match(Hands hands, int leader = -1);

    int turn() const { return m_turn; } // nobody's when it is over
    int winner() const { return m_winner; }
    bool wonAtOnce() const { return m_wonAtOnce; }
    const Cards &hand(int seat) const { return m_hands[seat]; }
    bool isFrozen(int seat) const { return m_hands[seat].size() == CardsEach; } // never played

    // The plays that lie on the table; the next one has to beat the last.
    const QList<Cards> &trick() const { return m_trick; }

    // Why the player may not do it, or nothing.
    QString objection(int seat, const Cards &cards) const;
    QString objectionToPass(int seat) const;
    void play(const Cards &cards); // whose turn it is
    void pass();

    // What has become due since the last call.
    QList<Payment> takePayments() { return std::exchange(m_payments, {}); }

private:
    bool mayMove(int seat) const;
    void passOn();
    void endTrick();
    void end(int winner);

    Hands m_hands;
    QList<Cards> m_trick;
    std::array<qsizetype, Seats> m_passedAt{}; // the length of the trick then, or 0
    int m_turn = -1;
    int m_lastPlayer = -1;
    int m_openingCard = -1; // the first play needs it
    int m_winner = -1;
    bool m_wonAtOnce = false;
    Payment m_chop{}; // whoever is chopped last pays for all that were before him
    QList<Payment> m_payments;
};

} // namespace TienLen
