/*
 * Plays one move for whoever's turn it is. The phase of the match decides the kind of move,
 * objections from the match settle whether to eat or send, and only the discard is weighed, by
 * arranging what would be left. The match stays as it is, so the caller has to act on the choice
 * and ask again.
 */
#include "practice/phom/opponent.h"

namespace Phom {

// What keeps the sets, then pairs that may become some, and gets rid of many points. The later it
// is the less a pair is worth.
static int chooseDiscard(const Match &match)
{
    constexpr int pairValues[Match::Rounds] = {12, 8, 4, 0};
    const int seat = match.turn();
    const int pairValue = pairValues[match.discards(seat).size()];
    int best = Match::Nobody;
    // Eaten cards are never among the leftovers, so whatever can be arranged costs less than this.
    // Nobody is returned only if no discard leaves every eaten card in a set.
    std::pair leastCost(match.hand(seat).size(), INT_MAX);
    for (const int card : match.hand(seat)) {
        const auto kept = arrange(without(match.hand(seat), {card}) + match.eaten(seat),
                                  match.eaten(seat));
        if (!kept)
            continue;
        std::pair cost(kept->rest.size(), pointsOf(kept->rest));
        for (const int one : kept->rest) {
            // Each pair counts once. Before the first discard, a 6 and an 8 of one suit left over
            // cost 6 + 8 - 12 = 2.
            for (const int other : kept->rest)
                cost.second -= one < other && isNearSet(one, other) ? pairValue : 0;
        }
        if (cost < leastCost) {
            best = card;
            leastCost = cost;
        }
    }
    return best;
}

Choice choose(const Match &match)
{
    using Action = Match::Action;
    const int seat = match.turn();
    switch (match.phase()) {
    case Match::Phase::Taking:
        return {match.objection(seat, Action::Eat).isEmpty() ? Action::Eat : Action::Take, {}};
    case Match::Phase::LayingDown:
        for (const int card : match.hand(seat)) {
            if (match.objection(seat, Action::Send, {card}).isEmpty())
                return {Action::Send, {card}};
        }
        return {Action::LayDownAll, {}};
    default:
        return {Action::Discard, {chooseDiscard(match)}};
    }
}

} // namespace Phom
