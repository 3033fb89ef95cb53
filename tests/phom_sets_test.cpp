/*
 * Checks how the cards before one player, told in any order, are divided into rows and sets of a
 * kind, while cards that fit nowhere stand alone. The order of the sets and of the cards inside
 * them counts too.
 */
#include "cards/phom/sets.h"
#include "tests/cards.h"

#include <gtest/gtest.h>

TEST(PhomSets, WhatLiesBeforeAPlayerIsSplitIntoSets)
{
    struct Case {
        const char *told;
        QList<const char *> sets;
    };
    // In 3d 4d 5d 6d 6c 6h the row gives up its 6d, or 6c and 6h would be left alone.
    for (const auto &[told, sets] : {
             Case{"", {}},
             Case{"5d", {"5d"}}, // he has eaten it
             Case{"5d Kc", {"5d", "Kc"}},
             Case{"5d 6d", {"5d", "6d"}},
             Case{"Kd Ks Kh 3d 4d 5d", {"Ks Kd Kh", "3d 4d 5d"}},
             Case{"Jd Td 9d 5c 4c 3c", {"9d Td Jd", "3c 4c 5c"}},
             Case{"3d 4d 5d 6d 4c 4h 4s 2d", {"2d 3d 4d 5d 6d", "4s 4c 4h"}}, // sent by others
             Case{"3d 4d 5d 6d 6c 6h", {"3d 4d 5d", "6c 6d 6h"}}, // not the longest row
             Case{"Kc Kh Ks Kd Qd Jd", {"Ks Kc Kh", "Jd Qd Kd"}},
             Case{"3s 4s 5s 9h 5c 5h 5d", {"3s 4s 5s", "9h", "5c 5d 5h"}},
             Case{"Qs Ks Ac 2c", {"Qs", "Ks", "Ac", "2c"}}, // suits follow one another by id only
             Case{"7d 3d 4d 5d 6d", {"3d 4d 5d 6d 7d"}},
         }) {
        QList<QList<int>> expected;
        for (const char *set : sets)
            expected << cards(set);
        EXPECT_EQ(splitIntoSets(cards(told)), expected) << told;
    }
}
