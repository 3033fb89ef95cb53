/*
 * Finds the sets among some cards and the best way to divide the cards into them. A card is a
 * number whose quotient by 13 is its suit and whose remainder is its rank, from the ace at 0. All
 * sets that could be formed are listed first, overlapping ones too, and then every combination
 * without a shared card is tried.
 */
#include "practice/phom/rules.h"

#include <functional>

namespace Phom {

static constexpr int Ranks = 13;

int pointsOf(const Cards &cards)
{
    return std::accumulate(cards.begin(), cards.end(), 0,
                           [](int sum, int card) { return sum + card % Ranks + 1; });
}

bool isSet(const Cards &cards)
{
    if (cards.size() < 3)
        return false;
    const auto [lowest, highest] = std::minmax_element(cards.begin(), cards.end());
    // Distinct cards are in a row if their span is one less than their number: 3, 4, 5 gives 2.
    // Comparing suits keeps out 11, 12, 13, where a king meets the next ace.
    const bool isRun = *lowest / Ranks == *highest / Ranks
                       && *highest - *lowest == cards.size() - 1;
    return isRun || std::all_of(cards.begin(), cards.end(), [&](int card) {
        return card % Ranks == cards.first() % Ranks;
    });
}

bool isNearSet(int card, int other)
{
    return card % Ranks == other % Ranks
           || (card / Ranks == other / Ranks && std::abs(card - other) <= 2);
}

// All that the cards can form, whether side by side or not.
static QList<Cards> setsIn(const Cards &cards)
{
    QList<Cards> sets;
    for (const int first : cards) {
        Cards run{first};
        // Every length is kept, so 3, 4, 5, 6 gives 3-4-5 and 3-4-5-6 here, and 4-5-6 when 4 is
        // the first. A king ends the run, as the next number is of another suit.
        while (run.last() % Ranks != Ranks - 1 && cards.contains(run.last() + 1)) {
            run << run.last() + 1;
            if (isSet(run))
                sets << run;
        }
        Cards same;
        std::copy_if(cards.begin(), cards.end(), std::back_inserter(same),
                     [=](int card) { return card % Ranks == first % Ranks; });
        // Only the first card of a rank adds the whole group, or it would be listed once for each
        // of its cards.
        if (same.first() == first && isSet(same))
            sets << same;
        same.removeOne(first); // of four, any three
        if (isSet(same))
            sets << same;
    }
    return sets;
}

std::optional<Arrangement> arrange(const Cards &cards, const Cards &eaten)
{
    const auto eatenIn = [&](const Cards &some) {
        return std::count_if(some.begin(), some.end(),
                             [&](int card) { return eaten.contains(card); });
    };
    // False sorts before true: a lone king, 13 points, is better than two aces with 2.
    const auto costOf = [](const Cards &rest) {
        return std::pair(rest.size() > 1, pointsOf(rest));
    };
    QList<Cards> sets = setsIn(cards);
    sets.removeIf([&](const Cards &set) { return eatenIn(set) > 1; });

    std::optional<Arrangement> best;
    const std::function<void(const Arrangement &, qsizetype)> extend =
        [&](const Arrangement &found, qsizetype next) {
            // Without eaten cards even the undivided hand passes, so there is always a result.
            if (eatenIn(found.rest) == 0 && (!best || costOf(found.rest) < costOf(best->rest)))
                best = found;
            for (; next < sets.size(); ++next) {
                if (!holds(found.rest, sets[next]))
                    continue;
                Arrangement longer{found.sets, without(found.rest, sets[next])};
                longer.sets << sets[next];
                // Going on behind the set just used tries each combination in one order only.
                extend(longer, next + 1);
            }
        };
    extend({{}, cards}, 0);
    return best;
}

Cards joined(const QList<Cards> &sets)
{
    Cards cards;
    for (const Cards &set : sets)
        cards << set;
    return cards;
}

Cards sorted(const Cards &hand)
{
    // Can be dereferenced unchecked because no eaten cards are given.
    Arrangement found = *arrange(hand);
    std::sort(found.rest.begin(), found.rest.end(), [](int card, int other) {
        return std::pair(card % Ranks, card) < std::pair(other % Ranks, other);
    });
    return joined(found.sets) + found.rest;
}

} // namespace Phom
