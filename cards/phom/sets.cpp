/*
 * Splits a list of card ids into sets by trying out the possibilities recursively. splitIntoSets()
 * sorts the ids and starts share(), which places one card per call and keeps the best complete
 * split in a variable common to all branches. The sets found are finally put in the order in which
 * the list first mentions them.
 */
#include "cards/phom/sets.h"

#include <algorithm>

using Set = QList<int>;

static constexpr int Values = 13;

// Of one value, or in a row of one suit. The lowest id comes first.
static bool isSet(const Set &cards)
{
    const int first = cards.first();
    const int last = cards.last();
    const bool isRow = last - first == cards.size() - 1 && last / Values == first / Values;
    // The remainder by 13 is the value: 4, 17 and 30 all give 4.
    const auto isLikeFirst = [=](int card) { return card % Values == first % Values; };
    return cards.size() >= 3 && (isRow || std::all_of(cards.begin(), cards.end(), isLikeFirst));
}

struct Split {
    QList<Set> sets;
    qsizetype alone = 0;

    Split with(const Set &set) const
    {
        Split more = *this;
        more.sets.append(set);
        more.alone += set.size() == 1;
        return more;
    }
};

// The first of these cards joins a set, begins one with two others or stands alone: whatever leaves the
// fewest alone in the end.
static void share(QList<int> cards, const Split &split, Split &best)
{
    // A lone card never grows into a set, as two cards are not one, so the count can't fall
    // further down a branch. Of equally good splits the first found stays.
    if (split.alone >= best.alone)
        return;
    if (cards.isEmpty()) {
        best = split;
        return;
    }
    const int card = cards.takeFirst();
    for (qsizetype i = 0; i < split.sets.size(); ++i) {
        Split joined = split;
        joined.sets[i] << card;
        if (isSet(joined.sets[i]))
            share(cards, joined, best);
    }
    for (qsizetype second = 0; second < cards.size(); ++second) {
        for (qsizetype third = second + 1; third < cards.size(); ++third) {
            const Set set{card, cards[second], cards[third]};
            if (!isSet(set))
                continue;
            QList<int> others = cards;
            // The higher index goes first; removing the lower one would shift it.
            others.remove(third);
            others.remove(second);
            share(others, split.with(set), best);
        }
    }
    share(cards, split.with({card}), best);
}

QList<Set> splitIntoSets(const QList<int> &cards)
{
    QList<int> sorted = cards;
    std::sort(sorted.begin(), sorted.end());
    // One more than the worst case, so that even a split with every card alone is accepted.
    Split best{{}, cards.size() + 1};
    share(sorted, {}, best);
    // For the list 20, 1, 2, 3 the lone 20 is at position 0 and the row at 1, so 20 comes first.
    const auto toldAt = [&](const Set &set) {
        return std::find_first_of(cards.begin(), cards.end(), set.begin(), set.end());
    };
    std::sort(best.sets.begin(), best.sets.end(),
              [&](const Set &set, const Set &other) { return toldAt(set) < toldAt(other); });
    return best.sets;
}
