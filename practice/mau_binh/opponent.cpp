/*
 * Finds the rows for a hand of thirteen cards by searching its splits. A choice of cards is a bit
 * mask, and one table indexed by that mask holds the strengths, so each is worked out once and
 * then only looked up. Three flushes or three straights are sought first and taken without further
 * weighing. Otherwise backs and fronts are paired, the rest becomes the middle, and the split with
 * the highest expected bets is returned.
 */
#include "practice/mau_binh/opponent.h"

#include <bit>
#include <optional>

namespace MauBinh {

// Some cards of a hand: a bit for each.
using Part = unsigned;
static constexpr Part WholeHand = (1 << 13) - 1;

static Cards cardsOf(const Cards &hand, Part part)
{
    Cards cards;
    // Each step clears the lowest bit set, so the cards keep their order in the hand: the mask
    // 0b10100 gives hand[2] and hand[4].
    for (Part left = part; left; left &= left - 1)
        cards << hand[std::countr_zero(left)];
    return cards;
}

static Rows rowsOf(const Cards &hand, Part back, Part front)
{
    return {cardsOf(hand, back), cardsOf(hand, WholeHand & ~back & ~front), cardsOf(hand, front)};
}

// How often a row wins in its place: by its kind, and within that by its cards.
static double chanceOf(int row, int strength)
{
    // Each entry is the chance at the bottom of a kind, the next one its top, hence one entry
    // beyond the straight flush. An ace-high flush at the back gets 0.28 plus at least 13/14 of
    // 0.36, so 0.61 to 0.64.
    static constexpr double lowest[3][StraightFlush + 2] = {
        {0, 0, 0.01, 0.10, 0.10, 0.28, 0.64, 0.96, 0.99, 1},
        {0, 0.03, 0.33, 0.62, 0.72, 0.91, 0.99, 1, 1, 1},
        {0, 0.57, 0.99, 0.99, 1, 1, 1, 1, 1, 1},
    };
    const Kind kind = kindOf(strength);
    const double *chances = lowest[row];
    const double within = double(strength - (kind << 20)) / (14 << 16);
    return chances[kind] + within * (chances[kind + 1] - chances[kind]);
}

// In bets; whoever wins all three rows wins them twice.
static double expected(double back, double middle, double front)
{
    const double allWon = back * middle * front;
    const double allLost = (1 - back) * (1 - middle) * (1 - front);
    // A row brings 2p - 1 on average, and a sweep three bets more: chances of 1, 1, 1 give 3 + 3 =
    // 6, three halves give 0.
    return 2 * (back + middle + front) - 3 + 3 * (allWon - allLost);
}

// Two rows of five, the stronger one first, and a front row that counts beside them.
static std::optional<Rows> findThree(Kind kind, const Cards &hand, const std::vector<Part> &fives,
                                     const std::vector<int> &strengths)
{
    std::vector<Part> rows;
    std::copy_if(fives.begin(), fives.end(), std::back_inserter(rows),
                 [&](Part part) { return kindOf(strengths[part]) == kind; });
    for (auto back = rows.begin(); back != rows.end(); ++back) {
        // The list falls in strength, so no later middle beats the back. Three cards in a run or
        // suit always rank below five of the same kind.
        for (auto middle = back + 1; middle != rows.end(); ++middle) {
            const Part front = WholeHand & ~*back & ~*middle;
            if (!(*back & *middle) && kindOf(strengths[front]) == kind)
                return rowsOf(hand, *back, front);
        }
    }
    return {};
}

Rows arrange(const Cards &hand)
{
    std::vector<int> strengths(WholeHand + 1);
    std::vector<Part> fives, threes;
    for (Part part = 0; part <= WholeHand; ++part) {
        const int size = std::popcount(part);
        if (size != 5 && size != 3)
            continue;
        strengths[part] = strengthOf(cardsOf(hand, part));
        (size == 5 ? fives : threes).push_back(part);
    }
    std::sort(fives.begin(), fives.end(),
              [&](Part one, Part other) { return strengths[one] > strengths[other]; });
    for (const Kind kind : {Flush, Straight}) {
        if (const auto rows = findThree(kind, hand, fives, strengths))
            return *rows;
    }

    std::vector<double> chances(WholeHand + 1); // of front rows
    double bestFront = 0;
    for (const Part front : threes) {
        // This must wait until findThree is done, which needs the straights and flushes in front.
        strengths[front] = withoutRun(strengths[front]);
        chances[front] = chanceOf(2, strengths[front]);
        bestFront = std::max(bestFront, chances[front]);
    }
    double most = -INFINITY;
    Part bestBack = 0, best = 0;
    for (const Part back : fives) {
        const int strength = strengths[back];
        const double chance = chanceOf(0, strength);
        // The middle may not beat the back, and expected() grows with every chance, so this is the
        // most that this back could bring.
        if (expected(chance, chanceOf(1, strength), bestFront) <= most)
            break; // nor can those that follow, which are weaker
        for (const Part front : threes) {
            if (back & front)
                continue;
            const int middle = strengths[WholeHand & ~back & ~front];
            if (strength < middle || middle < strengths[front])
                continue;
            const double bets = expected(chance, chanceOf(1, middle), chances[front]);
            if (bets > most) {
                most = bets;
                bestBack = back;
                best = front;
            }
        }
    }
    return rowsOf(hand, bestBack, best);
}

} // namespace MauBinh
