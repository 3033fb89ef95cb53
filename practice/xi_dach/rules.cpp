/*
 * Turns cards into a kind with points, and settles two such scores. The kind decides first, so
 * points matter only between hands of the same kind.
 */
#include "practice/xi_dach/rules.h"

namespace XiDach {

static int rankOf(int card) // 1 for an ace
{
    return card % 13 + 1;
}

int pointsOf(const Cards &hand)
{
    const int aces = int(std::count_if(hand.begin(), hand.end(),
                                       [](int card) { return rankOf(card) == 1; }));
    int lowest = 0;
    for (const int card : hand)
        lowest += std::min(rankOf(card), 10);
    constexpr int ChoiceOfCards = 3;
    if (hand.size() > ChoiceOfCards)
        return lowest;
    int best = lowest;
    for (int tens = 0; tens <= aces; ++tens) {
        for (int elevens = 0; tens + elevens <= aces; ++elevens) {
            // Each ace is already in as 1, so 9 more makes it a ten and 10 more an eleven: an ace
            // and a five have 6, 15 or 16.
            const int points = lowest + 9 * tens + 10 * elevens;
            if (points <= MostPoints)
                best = std::max(best, points);
        }
    }
    return best;
}

Score scoreOf(const Cards &hand, int age)
{
    const int points = pointsOf(hand);
    // Two aces also reach 21, as 10 + 11, so they must be told apart before the natural.
    if (hand.size() == 2 && rankOf(hand[0]) == 1 && rankOf(hand[1]) == 1)
        return {Kind::TwoAces, points};
    if (hand.size() == 2 && points == MostPoints)
        return {Kind::Natural, points};
    // Five cards above 21 are still over, so this comes before the count of cards.
    if (points > MostPoints)
        return {Kind::Over, points};
    if (hand.size() == MostCards)
        return {Kind::FiveCards, points};
    return {points < age ? Kind::TooYoung : Kind::OfAge, points};
}

int compare(const Score &player, const Score &dealer)
{
    if (player.kind != dealer.kind)
        return player.kind > dealer.kind ? 1 : -1;
    const int more = (player.points > dealer.points) - (player.points < dealer.points);
    switch (player.kind) {
    case Kind::TooYoung:
    case Kind::OfAge:
        return more;
    case Kind::FiveCards:
        return -more; // the smaller cards win
    default:
        return 0;
    }
}

} // namespace XiDach
