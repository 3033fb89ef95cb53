/*
 * Chooses moves by trying each one and valuing the cards that would remain. Both choices go
 * through worstOf, which finds the card whose loss costs least.
 */
#include "practice/chan/opponent.h"

namespace Chan {

// A hand is worth its pairs, equal ones more.
static int valueOf(const Cards &hand)
{
    const Pairs pairs = pairsIn(hand);
    return 3 * pairs.equal + 2 * pairs.ofNumber;
}

static int worstOf(const Cards &hand, auto mayGo)
{
    int worst = -1;
    int most = -1;
    for (int card : hand) {
        const int value = valueOf(without(hand, {card}));
        if (mayGo(card) && value > most) {
            worst = card;
            most = value;
        }
    }
    return worst;
}

int choosePartner(const Match &match)
{
    const Cards &hand = match.hand(match.turn());
    int best = -1;
    int most = valueOf(hand);
    for (int partner : hand) {
        if (!match.mayTake(partner))
            continue;
        const Cards rest = without(hand, {partner});
        const int open = match.openCard();
        // The card just taken may not be put down, and mayTake ensures that another is left.
        // Taking has to beat keeping: with 1, 1, 5 and an open 10, it gives 2 against 3, so the
        // answer is -1.
        const int worst = worstOf(rest, [=](int card) { return card != open; });
        const int value = valueOf({open, partner}) + valueOf(without(rest, {worst}));
        if (value > most) {
            most = value;
            best = partner;
        }
    }
    return best;
}

int chooseWorst(const Match &match)
{
    return worstOf(match.hand(match.turn()), [&](int card) { return match.mayPutDown(card); });
}

} // namespace Chan
