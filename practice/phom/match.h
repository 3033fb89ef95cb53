#pragma once

#include "practice/phom/rules.h"

#include <QMap>

#include <array>

namespace Phom {

// One match, from the deal until everybody has four discards before him, or all his cards in sets.
// It keeps to the rules and knows what is to be paid, in bets; nothing of clients and clocks.
class Match {
public:
    static constexpr int Seats = 4;
    static constexpr int CardsEach = 9;
    static constexpr int Rounds = 4;

    // A turn: a card from the deck or the last discard, in the last round sets and cards sent to
    // the sets of others, and then a discard.
    enum class Phase { Taking, LayingDown, Discarding, Over };
    enum class Action { Take, Eat, LayDownAll, LayDown, Send, Discard };

    enum Line { Deck, Hand, Laid, Discards = 4 }; // as the clients number them
    static constexpr int Nobody = -1;             // has the deck
    struct Place {
        int seat;
        Line line;
    };
    // Cards that have changed places. A seat that lays down shows all that lies before it.
    struct Step {
        Cards cards;
        Place from;
        Place to;
        int index = 0; // in the hand
    };
    struct Payment {
        int from;
        int to;
        int bets;
    };
    enum Grade { WithoutSet, First, Last = 4, AllInSets };

    // Everybody gets nine cards from the top of the deck; the leader begins with a tenth.
    Match(const Cards &deck, const QList<int> &players, int leader);

    Phase phase() const { return m_phase; }
    int turn() const { return m_turn; } // nobody's when it is over
    int offered() const; // the discard that may be eaten, or Nobody's at the beginning
    const Cards &hand(int seat) const { return m_players[seat].hand; }
    const Cards &eaten(int seat) const { return m_players[seat].eaten; } // until he lays down
    const Cards &discards(int seat) const { return m_players[seat].discards; }
    Cards laid(int seat) const; // his sets with what was sent to them, and eaten cards

    // Why the player may not do it, or nothing.
    QString objection(int seat, Action action, const Cards &cards = {}) const;
    void act(Action action, const Cards &cards = {}); // whose turn it is

    // What has happened, and become due, since the last call.
    QList<Step> takeSteps() { return std::exchange(m_steps, {}); }
    QList<Payment> takePayments() { return std::exchange(m_payments, {}); }

    const QMap<int, int> &grades() const { return m_grades; } // by seat, when it is over
    int winner() const; // or Nobody

private:
    struct Player {
        Cards hand;
        Cards eaten;
        QList<Cards> sets;
        Cards discards;
    };
    struct Sent {
        int card;
        int seat;
        qsizetype set;
    };

    int next(int seat, int step = 1) const;
    QList<Cards> setsToLayDown() const;
    QList<Cards> setsOf(const Cards &cards) const;
    QList<Sent> placesFor(Cards cards) const;
    bool canSend(const Cards &cards) const;

    void take();
    void eat();
    void layDown(const QList<Cards> &sets);
    void send(const Cards &cards);
    void discard(int card);
    void goOnWithTurn();
    void compare();
    void winWithAllInSets(const Arrangement &cards);

    QList<int> m_seats; // in the order of their turns
    std::array<Player, Seats> m_players;
    Cards m_deck;
    Phase m_phase = Phase::Taking;
    int m_turn;
    int m_roundLeader;
    QList<int> m_finished; // who has had his last round, in that order
    QList<Step> m_steps;
    QList<Payment> m_payments;
    QMap<int, int> m_grades;
};

} // namespace Phom
