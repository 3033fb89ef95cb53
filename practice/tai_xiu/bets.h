#pragma once

#include <QList>

struct Account;

// What lies on the two sides in one round. Both must hold as much in the end: what one has too much
// goes back to those who came last.
class TaiXiuBets {
public:
    enum Side { Tai, Xiu };

    // Of a winning stake's profit this part, in per cent, stays with the house.
    static constexpr int Fee = 2;

    struct Stake {
        Account *player;
        int side;
        qint64 amount;
        qint64 refund = 0;
        // With the stake itself.
        qint64 won(int winner) const { return side == winner ? 2 * amount - amount * Fee / 100 : 0; }
    };

    void add(Account &player, int side, qint64 amount) { m_inOrder << Stake{&player, side, amount}; }
    qint64 pot(int side) const;
    int players(int side) const;
    qint64 stakeOf(const Account *player, int side) const;

    void balance();
    // One for each player and side, with all that he has staked there.
    QList<Stake> stakes() const;

private:
    QList<Stake> m_inOrder;
};
