/*
 * Ranks hands of hold'em by the strengths of Mau Binh, with one exception for the lowest straight
 * flush, and picks the strongest five by trying each choice.
 */
#include "practice/poker/rules.h"

#include "practice/mau_binh/rules.h"

namespace Poker {

int strengthOf(const Cards &five)
{
    static const Cards twoToSix{1, 2, 3, 4, 5};
    const int strength = MauBinh::strengthOf(five);
    if (MauBinh::kindOf(strength) != MauBinh::Flush)
        return strength;
    Cards mixed = five;
    // With one card in another suit the flush no longer hides a straight: 0, 1, 2, 3, 4 becomes
    // 13, 1, 2, 3, 4.
    mixed[0] = (mixed[0] + 13) % 52; // of another suit
    const bool isStraight = MauBinh::kindOf(MauBinh::strengthOf(mixed)) == MauBinh::Straight;
    // Just below two to six in one suit.
    return isStraight ? MauBinh::strengthOf(twoToSix) - 1 : strength;
}

Cards bestOf(const Cards &cards)
{
    Cards best;
    int highest = -1;
    for (const Cards &five : MauBinh::fivesOf(cards)) {
        if (const int strength = strengthOf(five); strength > highest) {
            best = five;
            highest = strength;
        }
    }
    return best;
}

} // namespace Poker
