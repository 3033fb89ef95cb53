/*
 * Checks how hands of three and five cards are ranked, and how the three rows of a thirteen-card
 * deal are judged together. The first test climbs a ladder of hands and compares each step with
 * all those below it. The second gives whole deals and looks at the kind of the front row and at
 * whether the rows stand in order. Cards are written as a size and a suit and turned into cards by
 * a helper of the tests.
 */
#include "table/hand_rank.h"
#include "tests/cards.h"

#include <gtest/gtest.h>

// Each hand beats all those above it here, whatever their sizes; "=" stands between equal ones.
TEST(HandRank, EveryKindAndWhatDecidesWithinIt)
{
    struct Case {
        const char *name;
        const char *hands;
    };
    // The order is the test: a new hand must go between the ones it beats and the ones that beat
    // it. Hands of three and five cards are mixed on purpose, as "9s 9c Kd" loses to the same pair
    // and king with two more cards.
    const Case ladder[] = {
        {"Mậu thầu", "4s 3c 2d"},
        {"Mậu thầu", "7s 5c 4d 3h 2s"},
        {"Mậu thầu", "Ks 9c 5d = Kh 9s 5c"},
        {"Mậu thầu", "Ks 9c 5d 3h 2s"},
        {"Mậu thầu", "2s 4h 5d 9c Ks"},
        {"Mậu thầu", "Ks 9c 5d 4h 3s"},
        {"Mậu thầu", "Ks Tc 5d 4h 3s"},
        {"Mậu thầu", "As 2s 3s"},
        {"Mậu thầu", "As Kc 9d 5h 2s = 2c Ad 5s Kh 9c"},
        {"Mậu thầu", "Qs Kc Ad"},
        {"Đôi", "2s 2c 3d"},
        {"Đôi", "2s Ac 2d"},
        {"Đôi", "5s Ac 5d 9h 2s = 2d 5c 5h Ad 9s"},
        {"Đôi", "5s Ac 5d 9h 3s"},
        {"Đôi", "5s Ac 5d Th 2s"},
        {"Đôi", "9s 9c Qd 5h 3s"},
        {"Đôi", "9s 9c Kd"},
        {"Đôi", "9s 9c Kd 5h 3s"},
        {"Thú", "3s 3c 2d 2h As"},
        {"Thú", "Ks Kc 4d 4h As"},
        {"Thú", "4s 9c Kd 9h Ks = 9s Kc 9d Kh 4c"},
        {"Thú", "Ks Kc 9d 9h 5s"},
        {"Sám cô", "2s 2c 2d"},
        {"Sám cô", "2s 2c 2d 4h 3s"},
        {"Sám cô", "8s 8c 8d Kh 2s = Kc 8s 2c 8d 8h"},
        {"Sám cô", "8s 8c 8d Kh 3s"},
        {"Sám cô", "8s 8c 8d Ah 2s"},
        {"Sảnh", "As 2c 3d 4h 5s = 5d 4s 3c 2h Ad"},
        {"Sảnh", "2s 3c 4d 5h 6s"},
        {"Sảnh", "Ts Jc Qd Kh As = Ah Ks Qs Js Ts"},
        {"Thùng", "7s 5s 4s 3s 2s"},
        {"Thùng", "As 2s 3s 4s 5s = 5h 4h 3h 2h Ah"},
        {"Thùng", "As Ks 9s 5s 2s"},
        {"Thùng", "As Ks 9s 5s 3s"},
        {"Cù lũ", "2s 2c 2d Ah As"},
        {"Cù lũ", "7s 7c 2d 2h 7d = 2s 2c 7s 7c 7h"},
        {"Cù lũ", "7s 7c 7d 3h 3s"},
        {"Tứ quý", "2s 2c 2d 2h As"},
        {"Tứ quý", "3s Ks Kc Kd Kh = Ks Kc Kd Kh 3c"},
        {"Tứ quý", "Ks Kc Kd Kh 4s"},
        {"Thùng phá sảnh", "2s 3s 4s 5s 6s"},
        {"Thùng phá sảnh", "9s Ts Js Qs Ks = Kh Qh Jh Th 9h"},
        {"Thùng phá sảnh", "Ts Js Qs Ks As"},
    };
    std::vector<HandRank> beaten;
    for (const auto &[name, hands] : ladder) {
        // Without a "=" the list has one text, which is then first and last at once, and the hand
        // is merely compared with itself.
        const QStringList texts = QString::fromLatin1(hands).split(QLatin1Char('='));
        const HandRank rank = rankHand(cards(qPrintable(texts.first())));
        EXPECT_EQ(nameOf(rank.kind).toStdString(), name) << hands;
        EXPECT_TRUE(rank == rankHand(cards(qPrintable(texts.last())))) << hands;
        // Compared with all lower steps and not just with the one before, so that an order which
        // holds only between neighbours is found out.
        for (const HandRank &lower : beaten)
            EXPECT_TRUE(rank > lower) << hands;
        beaten.push_back(rank);
    }
}

TEST(HandRank, RowsGrowWeakerAndTheFrontFollowsTheOthers)
{
    // The cards are listed row by row: five, five and three, with the strongest row expected
    // first.
    struct Case {
        const char *cards;
        HandKind front;
        bool isInOrder;
    };
    using enum HandKind;
    // The kind of the front can depend on the other rows. "Qs Kc Ad" is a straight behind two
    // plain straights but only a high card when the first row is a straight flush. Three diamonds
    // are a flush behind two flushes, and a high card when the middle row is a straight.
    for (const auto &[text, front, isInOrder] : {
             Case{"Ks Kc Kd 4h 4s  Qs Qc 9d 9h 4c  As Ac 7d", Pair, true},
             Case{"Qs Qc 9d 9h 4c  Ks Kc Kd 4h 4s  As Ac 7d", Pair, false},
             Case{"Ks Qc 9d 7h 4s  Kc Qd 9h 7s 4c  Jc Td 2s", HighCard, true},
             // The odd card decides between equal pairs.
             Case{"As Ac 7d 6h 4s  9s 9c Qd 5h 3s  9d 9h Ks", Pair, false},
             Case{"As Ac 7d 6h 4s  9s 9c Kd 5h 3s  9d 9h Ks", Pair, true},
             Case{"Ks Kc Kd 4h 4s  Qs Qc 9d 9h 4c  2s 2c 2d", ThreeOfAKind, false},
             // Three in a row or of one suit.
             Case{"6s 7c 8d 9h Ts  As 2c 3d 4h 5s  Qs Kc Ad", Straight, true},
             Case{"6s 7s 8s 9s Ts  As 2c 3d 4h 5s  Qs Kc Ad", HighCard, true},
             Case{"6s 7c 8d 9h Ts  2s 3c 4d 5h 6c  As 2c 3d", HighCard, true},
             Case{"Ts 8s 7s 5s 2s  9c 7c 5c 3c 2c  Ad Kd 9d", Flush, true},
             Case{"Ts 8s 7s 5s 2s  9c 7c 5c 3c 2c  Ad Kd Qd", Flush, true},
             Case{"Ts 8s 7s 5s 2s  6s 7c 8d 9h Tc  Ad Kd 9d", HighCard, true},
             Case{"6s 7c 8d 9h Ts  As 2c 3d 4h 5s  Qd Kd Ad", HighCard, true},
             // Not a whole hand.
             Case{"Ks Kc Kd 4h 4s  Qs Qc 9d 9h 4c  As Ac", HighCard, false},
         }) {
        const RowRanks ranks = rankRows(cards(text));
        // Rows are counted from 0, so 2 is the front one with three cards. The last deal has only
        // 12 cards: its pair of aces is not named, and it is not in order.
        EXPECT_EQ(ranks.rows[2].kind, front) << text;
        EXPECT_EQ(ranks.isInOrder, isInOrder) << text;
    }
}
