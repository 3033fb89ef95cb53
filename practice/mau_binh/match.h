#pragma once

#include "practice/mau_binh/rules.h"

namespace MauBinh {

// One match, from the deal until everybody has laid his rows, which are then compared, each player
// with each. It knows what is to be paid, in bets; nothing of clients and clocks.
class Match {
public:
    static constexpr int Seats = 4;
    static constexpr int CardsEach = 13;
    using Hands = std::array<Cards, Seats>; // of nobody: empty

    // Of two players, as the first one sees it.
    struct Duel {
        int first;
        int second;
        std::array<int, 3> rows; // won, lost or drawn
        int extra;               // for all three rows, or a hand that wins at once

        int sum() const { return rows[0] + rows[1] + rows[2] + extra; }
        bool isSweep() const { return std::abs(rows[0] + rows[1] + rows[2]) == 3; }
    };

    explicit Match(const Hands &hands);

    bool plays(int seat) const { return !m_players[seat].rows[0].isEmpty(); }
    bool isReady(int seat) const { return m_players[seat].isReady; } // or doesn't play
    bool isOver() const;
    bool wonAtOnce() const;

    const Rows &rows(int seat) const { return m_players[seat].rows; }
    Cards hand(int seat) const; // the rows, one behind the other
    Special special(int seat) const { return m_players[seat].special; }

    // Why the player may not lay them so, or nothing.
    QString objection(int seat, const Rows &rows) const;
    void lay(int seat, const Rows &rows);

    QList<Duel> duels() const;

private:
    struct Player {
        Rows rows;
        bool isReady = true;
        Special special = Special::None;
    };
    Duel compare(int first, int second) const;

    std::array<Player, Seats> m_players;
};

} // namespace MauBinh
