#include "practice/xi_dach/match.h"
#include "practice/xi_dach/opponent.h"
#include "tests/cards.h"

#include <gtest/gtest.h>

using namespace XiDach;

TEST(XiDachRules, HandsByTheirKindAndPoints)
{
    struct Case {
        const char *hand;
        Kind kind;
        int points;
    };
    for (const auto &[hand, kind, points] : {
             Case{"As Ad", Kind::TwoAces, 21},
             Case{"As Kd", Kind::Natural, 21}, Case{"Th Ac", Kind::Natural, 21},
             Case{"As 9d", Kind::OfAge, 20}, Case{"As 5d", Kind::OfAge, 16},
             Case{"As 4d", Kind::TooYoung, 15}, Case{"9s 6d", Kind::TooYoung, 15},
             // Three cards leave the choice, four don't.
             Case{"As 5d 5c", Kind::OfAge, 21}, Case{"As 5d 6c", Kind::OfAge, 21},
             Case{"As 5d Kc", Kind::OfAge, 16}, Case{"As Ad Ac", Kind::OfAge, 21},
             Case{"As Ad Kc", Kind::OfAge, 21}, Case{"As 5d 2c 2h", Kind::TooYoung, 10},
             Case{"7s 7d 7c", Kind::OfAge, 21}, Case{"Ks Qd 2c", Kind::Over, 22},
             Case{"Ks 2d 3c 4s 2h", Kind::FiveCards, 21},
             Case{"As 2d 3c 4s 2h", Kind::FiveCards, 12},
             Case{"Ks 2d 3c 4s 3h", Kind::Over, 22},
         }) {
        const Score score = scoreOf(cards(hand), AgeOfPlayers);
        EXPECT_EQ(score.kind, kind) << hand;
        EXPECT_EQ(score.points, points) << hand;
    }
    EXPECT_EQ(scoreOf(cards("9s 6d"), AgeOfDealer).kind, Kind::OfAge);
}

TEST(XiDachRules, EachHandIsComparedWithTheDealers)
{
    struct Case {
        const char *player, *dealer;
        int result;
    };
    for (const auto &[player, dealer, result] : {
             Case{"As Ad", "Ah Kd", 1}, Case{"As Kd", "Ah Kc", 0},
             Case{"As Kd", "2s 3d 2h 4c 5h", 1},
             Case{"7s 7d 7c", "Ah Kc", -1}, Case{"2s 3d 2h 4c 5h", "7s 7d 7c", 1},
             Case{"2s 3d 2h 4c 5h", "2c 3c 2d 4s 6h", 1}, Case{"Ks 8d", "Kd 8h", 0},
             Case{"Ks 8d", "Kd 9h", -1}, Case{"Ks 8d", "Kd 5h", 1}, Case{"Ks 6d", "Kd 5h Qs", 1},
             Case{"Ks 6d 8d", "Kd 5h", -1}, Case{"Ks 6d 8d", "Kd 5h Qs", 0},
         }) {
        const Score own = scoreOf(cards(player), AgeOfPlayers);
        EXPECT_EQ(compare(own, scoreOf(cards(dealer), AgeOfDealer)), result)
            << player << " against " << dealer;
    }
}

TEST(XiDachMatch, OpponentsPlayThousandsOfMatchesToTheirEndAndHoldTheirOwn)
{
    QRandomGenerator random(1);
    constexpr int Matches = 5000, Players = 5;
    constexpr int Dealer = 2;
    int won = 0, atOnce = 0;
    for (int i = 0; i < Matches; ++i) {
        Match match(shuffledDeck(52, random), {0, 1, 2, 3, 4, 5}, Dealer);
        EXPECT_FALSE(match.objection(Dealer, Match::Action::Bet).isEmpty());
        for (const int seat : {0, 1, 3, 4, 5})
            match.placeBet(seat, 100);
        atOnce += match.phase() == Match::Phase::Over;
        while (match.phase() != Match::Phase::Over) {
            for (const int seat : match.players()) {
                const int age = seat == Dealer ? AgeOfDealer : AgeOfPlayers;
                while (match.isAsked(seat)) {
                    if (wantsCard(match.hand(seat), age)) {
                        match.hit(seat);
                        continue;
                    }
                    ASSERT_EQ(match.objection(seat, Match::Action::Stay), QString());
                    match.stay(seat);
                }
            }
        }
        for (const int seat : {0, 1, 3, 4, 5})
            won += match.result(seat);
    }
    EXPECT_NEAR(double(won) / (Matches * Players), 0, 0.1);
    EXPECT_NEAR(double(atOnce) / Matches, 0.053, 0.02); // the dealer's naturals
}
