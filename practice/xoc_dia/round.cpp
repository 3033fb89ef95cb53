/*
 * Works out who pays whom for a given number of red coins. results() is the base: risk() goes
 * through it for each outcome, and most() builds on risk(). Every payment goes from one slot to
 * another, so the results of a round add up to zero.
 */
#include "practice/xoc_dia/round.h"

#include <algorithm>
#include <numeric>

namespace XocDia {

bool wins(int door, int reds)
{
    switch (door) {
    case Even: return reds % 2 == 0;
    case Odd: return reds % 2 == 1;
    case AllRed: return reds == Coins;
    case AllWhite: return reds == 0;
    case ThreeRed: return reds == Coins - 1;
    default: return reds == 1;
    }
}

// As rarely as it wins, so much it pays: nobody is at an advantage.
int oddsOf(int door)
{
    // AllRed comes in one throw of 16, hence 15 for 1; three reds come in 4 of 16, hence 3.
    return door == Even || door == Odd ? 1 : door == AllRed || door == AllWhite ? 15 : 3;
}

QList<int> besides(int mainDoor)
{
    return mainDoor == Even ? QList<int>{AllRed, AllWhite} : QList<int>{ThreeRed, ThreeWhite};
}

qint64 Round::total(int door) const
{
    return std::accumulate(on(door).begin(), on(door).end(), qint64(0));
}

void Round::takeBack(int slot)
{
    for (Amounts &bets : m_doors)
        bets.remove(slot);
}

void Round::betAside(int offering, int taking, int door, qint64 amount)
{
    m_sideBets << SideBet{offering, taking, door, amount};
}

qint64 Round::risk() const
{
    qint64 risk = 0;
    // The worst outcome counts: 100 on Even and 10 on AllRed cost 100 + 150 = 250 with four reds.
    // If the dealer can't lose, it stays 0.
    for (int reds = 0; reds <= Coins; ++reds)
        risk = std::max(risk, -results(reds).value(m_dealer));
    return risk;
}

qint64 Round::most() const
{
    qint64 most = risk();
    for (int door = 0; door < Doors; ++door)
        most += total(door);
    for (const SideBet &bet : m_sideBets)
        most += 2 * bet.amount;
    return most;
}

Round::Amounts Round::results(int reds) const
{
    Amounts results;
    const auto pay = [&](int from, int to, qint64 amount) {
        results[from] -= amount;
        results[to] += amount;
    };
    for (int door = 0; door < Doors; ++door) {
        // A sold door is its buyer's affair and no longer the dealer's; as long as it has no
        // buyer, its bets are skipped.
        const int banker = door == m_sold ? m_buyer : m_dealer;
        if (banker == Nobody)
            continue;
        for (auto bet = on(door).begin(); bet != on(door).end(); ++bet) {
            if (wins(door, reds))
                pay(banker, bet.key(), *bet * oddsOf(door));
            else
                pay(bet.key(), banker, *bet);
        }
    }
    for (const SideBet &bet : m_sideBets) {
        if (wins(bet.door, reds))
            pay(bet.taking, bet.offering, bet.amount);
        else
            pay(bet.offering, bet.taking, bet.amount);
    }
    return results;
}

} // namespace XocDia
