/*
 * Checks the numbers that stand for the strength of a poker hand, where the larger one wins: first
 * how many hands there are of each kind, then the order of hands picked from seven cards.
 */
#include "practice/mau_binh/rules.h"
#include "practice/poker/rules.h"
#include "tests/cards.h"

#include <gtest/gtest.h>

#include <array>

TEST(PokerRulesTest, EveryKindOfHandIsAsRareAsItShouldBe)
{
    constexpr int Cards = 52;
    std::array<int, 9> counts{};
    // Rising indices visit each of the 2,598,960 hands once, and the expected counts add up to
    // that.
    for (int a = 0; a < Cards; ++a)
        for (int b = a + 1; b < Cards; ++b)
            for (int c = b + 1; c < Cards; ++c)
                for (int d = c + 1; d < Cards; ++d)
                    for (int e = d + 1; e < Cards; ++e)
                        ++counts[MauBinh::kindOf(Poker::strengthOf({a, b, c, d, e}))];
    EXPECT_EQ(counts, (std::array{1302540, 1098240, 123552, 54912, 10200, 5108, 3744, 624, 40}));
}

TEST(PokerRulesTest, TheBestFiveOfSevenCount)
{
    const char *hands[] = {
        // from the weakest
        "Ks 9c 7d 5h 3s 2c Jd",
        "Ks Kc 7d 5h 3s 2c Jd",
        "Ks Kc 7d 7h 3s 3c Ad", // two pairs, whatever a third one would add
        "5s 4c 3d 2h As 9c Kd",
        "6s 5c 4d 3h 2s Ac Kd",
        "2s 4s 6s 8s Ks Kc Kd",
        "2s 2c 2d Ks Kc Kd 7h",
        "9s 9c 9d 9h Ks Kc Kd",
        "As 2s 3s 4s 5s 7c 8d",
        "2s 3s 4s 5s 6s 7c 8d",
    };
    // Each hand must beat the one before, with no ties. The ace is low in 5s 4c 3d 2h As, which
    // therefore loses to the straight up to the six.
    int weaker = -1;
    for (const char *hand : hands) {
        const int strength = Poker::strengthOf(Poker::bestOf(cards(hand)));
        EXPECT_GT(strength, weaker) << hand;
        weaker = strength;
    }
}
