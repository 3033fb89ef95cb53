/*
 * Checks the Mậu Binh rules at three levels: the strength of a single row, the strengths of three
 * rows judged together, and a whole match. strengthOf turns a row into a number that can be
 * compared, strengthsOf does so for a full hand and marks it as foul when its rows are out of
 * order, and Match takes rows through objection and lay and settles them through duels. Rows are
 * passed as back, middle and front, with five, five and three cards. Random hands come from fixed
 * seeds, so a failure can be repeated.
 */
#include "practice/mau_binh/match.h"
#include "practice/mau_binh/opponent.h"
#include "table/hand_rank.h"
#include "tests/cards.h"

#include <gtest/gtest.h>

using namespace MauBinh;

static std::string nameOfRow(int strength)
{
    return nameOf(strength).toStdString();
}

TEST(MauBinhRules, RowsRankByTheirKindAndThenByTheirCards)
{
    struct Case {
        const char *row;
        const char *name;
    };
    // Starting at -1 demands a strength of zero or more even from the weakest row.
    int last = -1;
    // From the weakest to the strongest.
    for (const auto &[text, name] : {
             // Rows of three and five cards share one scale, and a missing card counts less than
             // any card: 9 9 K lies above 9 9 Q 5 3 but below 9 9 K 5 3. Among straights and
             // flushes the short rows come first, so Q K A is weaker than A 2 3 4 5, the lowest
             // straight of five.
             Case{"5s 3d 2c", "Mậu thầu"}, Case{"7s 5d 4c 3s 2h", "Mậu thầu"},
             Case{"Ks Qd Jc 9s 8h", "Mậu thầu"}, Case{"2d As 3c", "Mậu thầu"},
             Case{"As 3h 4c 5d 6d", "Mậu thầu"}, Case{"9s 5h 2c Kd Ad", "Mậu thầu"},
             Case{"2s 5h 2c 4d 3d", "Đôi"}, Case{"9s 3h Qc 9d 5d", "Đôi"},
             Case{"9s 9d Kc", "Đôi"}, Case{"9c 9h Kh 5d 3d", "Đôi"}, Case{"As Ad 2c", "Đôi"},
             Case{"3s 3d 2c 2s Ah", "Thú"}, Case{"Ks 4d 2c Kc 2h", "Thú"},
             Case{"Ks 4d 9c Kc 9h", "Thú"}, Case{"Ks 5d 9c Kc 9h", "Thú"},
             Case{"2s 2d 2c", "Sám cô"}, Case{"8s 2d 8c Ks 8h", "Sám cô"},
             Case{"8s 3d 8c Ks 8h", "Sám cô"}, Case{"As Ad Ac", "Sám cô"},
             Case{"4s 2d 3c", "Sảnh"}, Case{"Qs Kd Ac", "Sảnh"},
             Case{"As 2d 3c 4s 5h", "Sảnh"}, Case{"2s 3d 4c 5s 6h", "Sảnh"},
             Case{"Ts Ad Qc Ks Jh", "Sảnh"},
             Case{"2s 3s 4s", "Thùng"}, Case{"Js 4s 7s", "Thùng"},
             Case{"7s 5s 4s 3s 2s", "Thùng"}, Case{"As 2s 3s 4s 5s", "Thùng"},
             Case{"As Ks 9s 5s 2s", "Thùng"},
             Case{"2s 2d 2c 7s 7d", "Cù lũ"}, Case{"7h 7d 7c 2s 2d", "Cù lũ"},
             Case{"7h 7d 7c 3s 3d", "Cù lũ"},
             Case{"2s 2d 2c 2h As", "Tứ quý"}, Case{"Ks Kd Kc Kh 3s", "Tứ quý"},
             Case{"2s 3s 4s 5s 6s", "Thùng phá sảnh"}, Case{"9h Th Jh Qh Kh", "Thùng phá sảnh"},
             Case{"Th Jh Qh Kh Ah", "Thùng phá sảnh"},
         }) {
        const int strength = strengthOf(cards(text));
        EXPECT_GT(strength, last) << text;
        EXPECT_EQ(nameOfRow(strength), name) << text;
        last = strength;
    }
    // Neither the suits nor the order of the cards may count, so A K 9 5 2 ties with itself.
    EXPECT_EQ(strengthOf(cards("As Kd 9c 5s 2h")), strengthOf(cards("2d 5h 9s Kc Ah")));
}

TEST(MauBinhRules, RowsMayNotGrowStrongerToTheFront)
{
    struct Case {
        const char *back, *middle, *front;
        const char *name; // of the front row
    };
    // Equal rows are still in order: in the first case back and middle both hold A K 9 5 2. A 3
    // instead of the 2 makes the next middle row stronger than the back, and the hand is foul.
    for (const auto &[back, middle, front, name] : {
             Case{"As Kd 9c 5s 2h", "Ah Kc 9s 5d 2c", "8s 7d 3c", "Mậu thầu"},
             Case{"As Kd 9c 5s 2h", "Ah Kc 9s 5d 3d", "8s 7d 4c", "Binh lủng"},
             Case{"As Ad 7c 5s 2h", "9s 9c Qh 5d 3c", "9d 9h Kc", "Binh lủng"},
             Case{"As Ad 7c 5s 2h", "9s 9c Ks 5d 3c", "9d 9h Kc", "Đôi"},
             Case{"As Ad Ac 5s 2h", "9s 9c Ks Kd 3c", "4d 4h 4c", "Binh lủng"},
             // A straight or flush in front needs two more.
             Case{"6s 7d 8c 9s Th", "2s 3c 4s 5d 6c", "Qd Kh Ac", "Sảnh"},
             Case{"6s 7s 8s 9s Ts", "2s 3c 4s 5d 6c", "Qd Kh Ac", "Mậu thầu"},
             Case{"6s 7d 8c 9s Th", "2s 3c 4s 5d 6c", "Qd Kd Ad", "Mậu thầu"},
             Case{"As 7s 8s 9s Ts", "Kc 3c 4c 5c 6c", "4d 7d Jd", "Thùng"},
             Case{"As 7s 8s 9s Ts", "Kc Kd Kh 5c 6c", "4d 7d Jd", "Mậu thầu"},
             Case{"As 7s 8s 9s Ts", "Kc Jd Th 5c 6c", "4d 7d Ad", "Binh lủng"},
         }) {
        // A front straight or flush without two partners of its own kind is ranked by its cards
        // alone. In the last case 4 7 A of diamonds counts as ace high, which beats the king high
        // in the middle, so the hand is foul.
        const Strengths strengths = strengthsOf({cards(back), cards(middle), cards(front)});
        EXPECT_EQ(nameOfRow(strengths[2]), name) << back << " | " << middle << " | " << front;
    }
}

TEST(MauBinhRules, ClientAndServerAgreeOnRows)
{
    QRandomGenerator random(1);
    int inOrder = 0;
    for (int i = 0; i < 5000; ++i) {
        const Cards hand = shuffledDeck(52, random).first(13);
        const RowRanks ranks = rankRows(hand);
        const Strengths strengths = strengthsOf(rowsOf(hand));
        // A foul hand is marked in its first strength too, so one look decides. Its rows have no
        // kinds left to compare, and the loop below skips it.
        ASSERT_EQ(strengths[0] != Foul, ranks.isInOrder) << "Hand " << i;
        for (size_t row = 0; ranks.isInOrder && row < strengths.size(); ++row)
            ASSERT_EQ(nameOf(strengths[row]), nameOf(ranks.rows[row].kind)) << "Hand " << i;
        inOrder += ranks.isInOrder;
    }
    // Hands out of order pass without a comparison of kinds. This makes sure that more than a
    // tenth of the hands were really compared.
    EXPECT_GT(inOrder, 500);
}

TEST(MauBinhRules, HandsThatWinAtOnce)
{
    struct Case {
        const char *hand;
        Special special;
    };
    // The cards are mixed, so arrange must find the rows first: the first hand splits into 2 3 4 5
    // 6, 5 6 7 8 9 and J Q K. Four sixes count as two pairs. The dragon could also be split into
    // three straights, but the rarer name has to win.
    for (const auto &[hand, special] : {
             Case{"2s 6h 4c 7s 3d Jd 5s 9s 6d Qc 8c 5d Ks", Special::ThreeStraights},
             Case{"2s 5h 4s 7s 9s Js 5c 9h 6h Qc 8c Ah Kh", Special::ThreeFlushes},
             Case{"2s 4s 6s 7s 9s Js Qs As 6h Qh 8h Ah Kh", Special::ThreeFlushes},
             Case{"2s 2h 4s 4h 9s 9h 5c 5h 6h 6c 6d 6s Kh", Special::SixPairs},
             Case{"2s 2h 4s 4h 9s 9h 5c 5h 6h 6c Kd Ks Kh", Special::FivePairsAndTriple},
             Case{"2s 3h 4s 5h 6s 7h 8c 9h Th Jc Qd Ks Ah", Special::Dragon},
             Case{"2h 3h 4h 5h 6h 7h 8h 9h Th Jh Qh Kh Ah", Special::DragonOfOneSuit},
             Case{"2s 2h 4s 4h 9s 9h 5c 5h 6h 6c Kd Qs Jh", Special::None},
             Case{"2s 6h 4c 7s 3d Jd 5s 9s 6d Qc 8c 5d As", Special::None},
         })
        EXPECT_EQ(specialOf(arrange(cards(hand))), special) << hand;
}

TEST(MauBinhMatch, EveryPairIsComparedAndThreeRowsCountTwice)
{
    const Rows strong{cards("As Ah Ac 5s 5h"), cards("Ks Kh 9d 9s 2h"), cards("Qs Qh 3c")};
    const Rows weak{cards("2s 2c 2d 7s 8h"), cards("Js Jh 4c 6s 8d"), cards("Qc Td 4d")};
    const Rows mixed{cards("3s 4s 6h 7c 5d"), cards("Kc Kd 9c 9h Tc"), cards("Jc 8c 7d")};
    // The empty hand keeps seat 1 out of the match, so only three players have to lay their rows.
    Match match({strong[0] + strong[1] + strong[2], {}, weak[0] + weak[1] + weak[2],
                 mixed[0] + mixed[1] + mixed[2]});
    ASSERT_FALSE(match.isOver());
    EXPECT_FALSE(match.plays(1));

    EXPECT_TRUE(match.objection(0, strong).isEmpty());
    // In turn: no cards at all, cards of another hand, a full house in front of two pairs, rows of
    // the wrong sizes, and a row used twice.
    for (const Rows &wrong : {Rows{}, weak, Rows{strong[1], strong[0], strong[2]},
                              Rows{strong[2], strong[1], strong[0]},
                              Rows{strong[0], strong[0], strong[2]}})
        EXPECT_FALSE(match.objection(0, wrong).isEmpty());
    match.lay(0, strong);
    EXPECT_FALSE(match.objection(0, strong).isEmpty());
    match.lay(2, weak);
    match.lay(3, mixed);
    ASSERT_TRUE(match.isOver());

    const QList<Match::Duel> duels = match.duels();
    ASSERT_EQ(duels.size(), 3);
    // Three rows won make 3 points, and winning all of them doubles this to 6.
    EXPECT_EQ(duels[0].sum(), 6);
    // Both middle rows hold K K 9 9, and the ten beats the 2 beside them. With one row lost
    // nothing is doubled: 1 - 1 + 1 = 1.
    EXPECT_EQ(duels[1].rows, (std::array{1, -1, 1}));
    EXPECT_EQ(duels[1].sum(), 1);
    EXPECT_EQ(duels[2].rows, (std::array{-1, -1, 1}));
}

TEST(MauBinhMatch, OpponentsLayGoodRowsInAThousandMatches)
{
    int won = 0, atOnce = 0;
    for (quint32 seed = 0; seed < 1000; ++seed) {
        QRandomGenerator random(seed);
        const Cards deck = shuffledDeck(52, random);
        Match match({deck.first(13), deck.mid(13, 13), {}, {}});
        if (match.wonAtOnce()) {
            ++atOnce;
            EXPECT_TRUE(match.isOver());
            continue;
        }
        const Rows rows = arrange(match.hand(0));
        ASSERT_EQ(match.objection(0, rows), QString()) << "Match " << seed;
        match.lay(0, rows);
        // Against somebody who takes the first rows that aren't foul.
        Cards hand = match.hand(1);
        // This ends because any thirteen cards can be laid in order somehow.
        while (!match.objection(1, rowsOf(hand)).isEmpty())
            std::shuffle(hand.begin(), hand.end(), random);
        match.lay(1, rowsOf(hand));
        won += match.duels().first().sum();
    }
    // The sum is seen from the first player, so arrange must gain more than two points a match on
    // average.
    EXPECT_GT(won, 2000);
    EXPECT_GT(atOnce, 0);
    EXPECT_LT(atOnce, 100);
}
