/*
 * Adds up the stakes of one round and evens out the two sides. Stakes stay in the order they came,
 * which balance() needs; the sums are reckoned from that list on each call, so after balance()
 * they show what remains.
 */
#include "practice/tai_xiu/bets.h"

#include <algorithm>

QList<TaiXiuBets::Stake> TaiXiuBets::stakes() const
{
    QList<Stake> sums;
    for (const Stake &stake : m_inOrder) {
        const auto sum = std::find_if(sums.begin(), sums.end(), [&](const Stake &other) {
            return other.player == stake.player && other.side == stake.side;
        });
        if (sum == sums.end()) {
            sums << stake;
        } else {
            sum->amount += stake.amount;
            sum->refund += stake.refund;
        }
    }
    return sums;
}

qint64 TaiXiuBets::pot(int side) const
{
    qint64 pot = 0;
    for (const Stake &stake : m_inOrder)
        pot += stake.side == side ? stake.amount : 0;
    return pot;
}

// Counts merged stakes, so who bet twice on a side counts once, and who got everything back not at
// all.
int TaiXiuBets::players(int side) const
{
    const QList<Stake> all = stakes();
    return int(std::count_if(all.begin(), all.end(), [=](const Stake &stake) {
        return stake.side == side && stake.amount > 0;
    }));
}

qint64 TaiXiuBets::stakeOf(const Account *player, int side) const
{
    qint64 sum = 0;
    for (const Stake &stake : m_inOrder)
        sum += stake.player == player && stake.side == side ? stake.amount : 0;
    return sum;
}

// With 100 and then 50 on Tai against 80 on Xiu, the surplus is 70: the 50 goes back whole, then
// 20 of the 100.
void TaiXiuBets::balance()
{
    const int heavier = pot(Tai) > pot(Xiu) ? Tai : Xiu;
    qint64 surplus = pot(heavier) - pot(1 - heavier);
    for (auto last = m_inOrder.rbegin(); last != m_inOrder.rend() && surplus > 0; ++last) {
        if (last->side != heavier)
            continue;
        last->refund = std::min(surplus, last->amount);
        last->amount -= last->refund;
        surplus -= last->refund;
    }
}
