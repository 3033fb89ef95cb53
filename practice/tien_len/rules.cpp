/*
 * Turns card numbers into ranks and strengths, and builds the rules on these. playOf classifies
 * cards, bombOf and beats judge the result, and playsIn lists what a hand can play, which is where
 * bombsIn and winsAtOnce search.
 */
#include "practice/tien_len/rules.h"

#include <array>

namespace TienLen {

static constexpr int Ranks = 13;
static constexpr int Two = Ranks - 1;

static int rankOf(int card)
{
    // The remainder by 13 is 0 for an ace, 1 for a two and 2 for a three; the shift makes these
    // 11, 12 and 0.
    return (card + Ranks - 2) % Ranks;
}

int strengthOf(int card)
{
    constexpr int Suits = 4;
    return rankOf(card) * Suits + card / Ranks;
}

Cards sorted(Cards cards)
{
    std::sort(cards.begin(), cards.end(),
              [](int one, int other) { return strengthOf(one) < strengthOf(other); });
    return cards;
}

Play playOf(const Cards &cards)
{
    if (cards.isEmpty())
        return {};
    const Cards row = sorted(cards);
    const int size = int(row.size());
    const int lowest = rankOf(row.first());
    const int top = strengthOf(row.last());
    // How many cards of each rank follow one another; a two stands in no row.
    const auto isRow = [&](int width) {
        // With width 2 the indices 0 to 5 give the steps 0, 0, 1, 1, 2, 2, as in 3 3 4 4 5 5.
        for (int i = 0; i < size; ++i) {
            if (rankOf(row[i]) != lowest + i / width)
                return false;
        }
        return size >= 3 * width && size % width == 0 && rankOf(row.last()) < Two;
    };
    if (rankOf(row.last()) == lowest)
        return {Kind::Same, size, top};
    if (isRow(1))
        return {Kind::Run, size, top};
    if (isRow(2))
        return {Kind::Pairs, size, top};
    return {};
}

Bomb bombOf(const Play &play)
{
    if (play.kind == Kind::Same && play.size == 4)
        return FourOfAKind;
    // Rows of more than four pairs count as FourPairs too.
    return play.kind != Kind::Pairs ? NoBomb : play.size == 6 ? ThreePairs : FourPairs;
}

// The order of Bomb serves as a number: ThreePairs is 1 and beats a single two, FourOfAKind is 2
// and beats a pair of them as well.
bool beats(const Play &play, const Play &other)
{
    if (play.kind == other.kind && play.size == other.size)
        return play.top > other.top;
    // A pair of twos needs more than three pairs, and nothing chops three twos.
    if (other.kind == Kind::Same && other.top >= strengthOf(1) && other.size < 3)
        return bombOf(play) >= other.size;
    return bombOf(other) && bombOf(play) > bombOf(other);
}

QList<Cards> playsIn(const Cards &hand)
{
    std::array<Cards, Ranks> ranks;
    for (int card : sorted(hand))
        ranks[rankOf(card)] << card;

    QList<Cards> plays;
    const auto add = [&](const Cards &below, const Cards &rank, int count) {
        // From the cards a, b, c of one rank, count 2 gives a b and a c; b c is left out, as its
        // top is that of a c.
        for (int top = count - 1; top < rank.size(); ++top)
            plays << below + rank.first(count - 1) + Cards{rank[top]};
    };
    for (const Cards &rank : ranks) {
        for (int count = 1; count <= rank.size(); ++count)
            add({}, rank, count);
    }
    for (int width : {1, 2}) {
        for (int first = 0; first < Two; ++first) {
            Cards row;
            for (int last = first; last < Two && ranks[last].size() >= width; ++last) {
                if (last - first >= 2)
                    add(row, ranks[last], width);
                // Comes after add, so that row holds just the ranks below the last one.
                row += ranks[last].first(width);
            }
        }
    }
    return plays;
}

QList<Cards> bombsIn(Cards hand)
{
    QList<Cards> bombs;
    while (true) {
        const QList<Cards> plays = playsIn(hand);
        // Among equal bombs the first one listed is taken: of five pairs in a row the lowest four
        // go, and the fifth stays in the hand.
        const auto best = std::max_element(plays.begin(), plays.end(), [](auto &one, auto &other) {
            return bombOf(playOf(one)) < bombOf(playOf(other));
        });
        if (best == plays.end() || !bombOf(playOf(*best)))
            return bombs;
        bombs << *best;
        hand = without(hand, *best);
    }
}

bool winsAtOnce(const Cards &hand)
{
    std::array<int, Ranks> counts{};
    for (int card : hand)
        ++counts[rankOf(card)];
    const auto pairs = std::accumulate(counts.begin(), counts.end(), 0,
                                       [](int sum, int count) { return sum + count / 2; });
    const QList<Cards> plays = playsIn(hand);
    const auto isLongest = [](const Cards &cards) {
        const Play play = playOf(cards);
        // A run of 12 ranks goes from three to ace. Only pairs can reach a size of 10, since one
        // rank has four cards.
        return play.size == (play.kind == Kind::Run ? Two : 10);
    };
    return counts[Two] == 4 || pairs >= 6 || std::any_of(plays.begin(), plays.end(), isLongest);
}

int fineFor(const Cards &cards)
{
    int fine = 0;
    for (int card : cards) {
        if (rankOf(card) == Two)
            fine += card / Ranks < 2 ? 1 : 2; // a red one costs twice as much
    }
    // Four twos cost 1 + 1 + 2 + 2 as cards and 3 more as FourOfAKind, 9 in all.
    for (const Cards &bomb : bombsIn(cards))
        fine += bombOf(playOf(bomb)) + 1;
    return fine;
}

} // namespace TienLen
