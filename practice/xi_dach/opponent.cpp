/*
 * Decides whether to draw: being under age forces a card, and otherwise the points and the counted
 * risk must both be low.
 */
#include "practice/xi_dach/opponent.h"

namespace XiDach {

// How often one more card is one too many.
static double riskOf(const Cards &hand)
{
    int left = 0, over = 0;
    for (int card = 0; card < 52; ++card) {
        if (hand.contains(card))
            continue;
        ++left;
        over += pointsOf(hand + Cards{card}) > MostPoints;
    }
    return double(over) / left;
}

bool wantsCard(const Cards &hand, int age)
{
    const Score score = scoreOf(hand, age);
    constexpr int GoodPoints = 18;
    constexpr double FairRisk = 0.3;
    // At 16, an ace and a five break on no card, but a ten and a six on 30 of 50.
    return score.kind == Kind::TooYoung
           || (score.kind == Kind::OfAge && score.points < GoodPoints && riskOf(hand) < FairRisk);
}

} // namespace XiDach
