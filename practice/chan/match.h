#pragma once

#include "practice/deck.h"

#include <array>

namespace Chan {

// How the cards go together: two equal ones are a "chắn", two of one number a "cạ".
struct Pairs {
    int equal = 0;
    int ofNumber = 0;
    int single = 0;
};
Pairs pairsIn(const Cards &cards);

// One match. Who is at turn takes the open card or has one turned up at his door, which he may
// take as well; what nobody takes goes on to the next. Whoever takes a card puts one down.
// A card from the stock that completes somebody's ten pairs, six of them equal, ends the match.
class Match {
public:
    static constexpr int Seats = 4;
    static constexpr int CardsEach = 19; // and one more for who begins

    Match(Cards deck, const QList<int> &players, int first);
    static Cards shuffledDeck(QRandomGenerator &random);

    int turn() const { return m_turn; }
    bool isOver() const { return m_isOver; }
    int winner() const { return m_winner; } // -1 when the stock ran out
    const Cards &hand(int seat) const { return m_hands[seat]; }
    const Cards &taken(int seat) const { return m_taken[seat]; } // in pairs
    const Cards &door(int seat) const { return m_doors[seat]; }

    // The card that may be taken lies at the end of this door; -1: none, one has to be put down.
    int openDoor() const { return m_openDoor; }
    int openCard() const { return m_doors[m_openDoor].last(); }

    bool mayTake(int partner) const; // the card of the hand that goes with the open one
    bool mayPutDown(int card) const;
    void take(int partner);
    void putDown(int card);
    // Without the open card. True when another was turned up, false when it is the next one's turn.
    bool decline();

private:
    bool wins(int seat, int card) const;

    Cards m_stock;
    QList<int> m_players; // in the order of their turns
    std::array<Cards, Seats> m_hands;
    std::array<Cards, Seats> m_taken;
    std::array<Cards, Seats> m_doors;
    int m_turn;
    int m_openDoor = -1;
    int m_lastTaken = -1;
    int m_winner = -1;
    bool m_isOver = false;
};

} // namespace Chan
