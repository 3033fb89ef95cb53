#pragma once

#include <QList>
#include <QMap>

#include <functional>

// The bets of one hand, round after round: who is next, what he may bet, and how the pot is divided
// in the end. Seats are numbers in the order of their turns.
class BettingRound {
public:
    static constexpr int Nobody = -1;
    struct Limits {
        qint64 lowestRaise;
        qint64 highestRaise;
    };

    // What each player can put in, all rounds together.
    BettingRound(const QMap<int, qint64> &stacks, Limits limits);

    // An ante or a blind: whoever has posted it still has his turn.
    void post(int seat, qint64 amount);
    // It is the turn of this seat, or of the next one that can bet.
    void begin(int first);

    // He has no more than this besides his bets, whatever he began with.
    void limit(int seat, qint64 chips);

    int turn() const { return m_turn; } // nobody's when the round is over
    void fold();
    void call(); // or check, where there is nothing to call; with too few chips all of them
    // On top of the highest bet, within the limits; where no raise is possible it is a call.
    void raise(qint64 amount);

    struct Share {
        int seat;
        qint64 amount;
    };
    // After a round its bets are in the pot, but for what nobody has matched: that comes back.
    Share gather();
    // Each pot goes to the strongest of those who have paid into all of it, or is split among them.
    QMap<int, qint64> divide(const std::function<int(int seat)> &strengthOf) const;

    QList<int> players() const { return m_players.keys(); }
    QList<int> rivals() const; // who hasn't folded
    bool isIn(int seat) const { return m_players.contains(seat) && !m_players[seat].hasFolded; }
    int after(int seat) const; // the next player, whether he can bet or not
    qint64 stack(int seat) const { return m_players[seat].stack; }
    qint64 left(int seat) const { return m_players[seat].stack - m_players[seat].bet; }
    qint64 bet(int seat) const { return m_players[seat].bet; } // in all rounds
    qint64 gathered(int seat) const { return m_players[seat].gathered; } // of it in the pot
    qint64 highest() const;
    qint64 toCall() const { return highest() - bet(m_turn); }
    qint64 highestRaise() const; // 0 where he can only call
    qint64 pot() const; // with the bets of this round
    int raises() const { return m_raises; } // in this round

private:
    struct Player {
        qint64 stack = 0;
        qint64 bet = 0;
        qint64 gathered = 0;
        bool hasFolded = false;
        bool hasMoved = false; // in this round
    };
    bool canAnswer(int seat) const; // other than the seat: somebody who still has chips
    bool isAsked(int seat) const;
    void give(int first);

    QMap<int, Player> m_players;
    Limits m_limits;
    int m_turn = Nobody;
    int m_raises = 0;
};
