#include "practice/tien_len/opponent.h"

namespace TienLen {

static bool isTwoOrBomb(const Cards &cards)
{
    return fineFor(cards) > 0;
}

// The hand as the plays by which it could go: its bombs, then always the longest.
static QList<Cards> arrange(Cards hand)
{
    QList<Cards> parts = bombsIn(hand);
    for (const Cards &bomb : std::as_const(parts))
        hand = without(hand, bomb);
    while (!hand.isEmpty()) {
        const QList<Cards> plays = playsIn(hand);
        parts << *std::max_element(plays.begin(), plays.end(), [](auto &one, auto &other) {
            return one.size() < other.size();
        });
        hand = without(hand, parts.last());
    }
    return parts;
}

static Cards chooseLead(const Match &match, QList<Cards> parts, bool isLate)
{
    const auto order = [&](const Cards &cards) {
        // With two plays to go, the one that nobody beats opens the way for the other.
        const bool isLast = isTwoOrBomb(cards) != (parts.size() == 2);
        // Somebody who waits with his last card gets no single one, or the highest.
        const bool helps = isLate && cards.size() == 1;
        return std::tuple(isLast, helps, strengthOf(cards.first()) * (helps ? -1 : 1));
    };
    Cards best;
    for (const Cards &cards : std::as_const(parts)) {
        if (match.objection(match.turn(), cards).isEmpty()
            && (best.isEmpty() || order(cards) < order(best)))
            best = cards;
    }
    return best;
}

Cards chooseCards(const Match &match)
{
    const Cards &hand = match.hand(match.turn());
    const QList<Cards> parts = arrange(hand);
    qsizetype fewest = Match::CardsEach;
    for (int seat = 0; seat < Match::Seats; ++seat) {
        if (seat != match.turn() && !match.hand(seat).isEmpty())
            fewest = std::min(fewest, match.hand(seat).size());
    }
    if (match.trick().isEmpty())
        return chooseLead(match, parts, fewest == 1);

    // As cheap as possible, and only what leaves fewer plays; near the end whatever stops others.
    constexpr int FewCards = 4;
    const bool isLate = fewest <= FewCards || hand.size() <= 2 * FewCards;
    const int toBeat = playOf(match.trick().last()).top;
    Cards best;
    std::tuple leastCost(parts.size() + (isLate ? 1 : 0), 0);
    for (const Cards &cards : playsIn(hand)) {
        if (!match.objection(match.turn(), cards).isEmpty())
            continue;
        const Play play = playOf(cards);
        const bool isWaste = !isLate && !bombOf(play) && isTwoOrBomb(cards)
                             && toBeat < strengthOf(0);
        const std::tuple cost(arrange(without(hand, cards)).size(), play.top);
        if (!isWaste && cost < leastCost) {
            best = cards;
            leastCost = cost;
        }
    }
    return best;
}

} // namespace TienLen
