/*
 * Checks the card rules on fixed hands, then plays matches on decks written out card by card, and
 * last lets computer players finish 2000 shuffled matches. In a written deck each seat gets nine
 * cards in turn, and the rest are drawn in the order they stand. objection() is asked about a move
 * first and returns an empty string if it is allowed; act() then carries it out for the player
 * whose turn it is. Steps and payments gather in the match until a test takes them.
 */
#include "practice/phom/opponent.h"
#include "tests/cards.h"

#include <gtest/gtest.h>

using namespace Phom;
using Action = Match::Action;
using Phase = Match::Phase;

TEST(PhomRules, WhatIsASet)
{
    // Cards may come in any order, as in Kd Jd Qd, and the ace stands before the two.
    for (const char *text : {"5s 5c 5h", "5s 5c 5d 5h", "As 2s 3s", "Kd Jd Qd", "7h 4h 5h 6h"})
        EXPECT_TRUE(isSet(cards(text))) << text;
    // The ace doesn't follow the king, and a row stays in one suit, so neither Qs Ks As nor 5s 6s
    // 7c will do.
    for (const char *text : {"", "5s 5c", "5s 6s", "5s 6s 8s", "5s 6s 7c", "Qs Ks As", "Ks Ac 2c",
                             "5s 5c 6s"})
        EXPECT_FALSE(isSet(cards(text))) << text;
}

TEST(PhomRules, AHandIsArrangedWithTheFewestPointsLeftOver)
{
    struct Case {
        const char *cards;
        const char *eaten;
        int left; // in points, or -1: impossible
    };
    for (const auto &[text, eaten, left] : {
             // In the third hand the row 4s 5s 6s 7s leaves 6c 6d 2h, 14 points, while three sixes
             // would leave 4 + 5 + 7 + 2 = 18. In the fourth the eaten 6d forces the sixes, so 4s
             // 5s 7s 8s are left, 24 points.
             Case{"2s 5c 9d", "", 16},
             Case{"7s 7c 7d 7h 8s 9s", "", 0},       // one of four sevens goes to the row
             Case{"4s 5s 6s 7s 6c 6d 2h", "", 14},   // the row is worth more
             Case{"4s 5s 6s 7s 8s 6c 6d", "6d", 24}, // but an eaten card needs its set
             Case{"3s 3c 3d 9h", "3d", 9},
             Case{"3s 3c 3d 9h", "9h", -1},
             Case{"3s 3c 3d 9h", "3c 3d", -1}, // one set for two eaten cards
             Case{"3s 3c 3d 3h 4s 5s", "3s 3h", 0},
             // A single card is left over rather than a few small ones.
             Case{"As Ac Ad 2s 3s 4s 5s 6s 7s Kh", "", 13},
         }) {
        // There is no arrangement when an eaten card fits no set; -1 can't be mistaken for points,
        // which start at zero.
        const auto found = arrange(cards(text), cards(eaten));
        EXPECT_EQ(found ? pointsOf(found->rest) : -1, left) << text << ", eaten " << eaten;
    }
}

// Plays one whole turn; the discard may be the card just drawn. ASSERT_TRUE returns from this
// helper only, so after a refusal the calling test goes on with the turn unfinished.
static void takeAndDiscard(Match &match, const char *card)
{
    match.act(Action::Take);
    ASSERT_TRUE(match.objection(match.turn(), Action::Discard, cards(card)).isEmpty()) << card;
    match.act(Action::Discard, cards(card));
}

TEST(PhomMatch, WhoEatsKeepsTheSetAndTheDiscardsAreEvenedOut)
{
    // Player 0 draws Qd and player 1 draws 8d, the card that player 2 can use with his 8s 8c.
    Match match(cards("As 3c 5d 7h 9s Jc Kd 2h 4s  7s 9c Jd Kh 2s 4c 6d 8h Ts"
                      " 8s 8c 3d 5h Qs Ac 6h Td Ks  Qd"
                      " 8d"),
                {0, 1, 2}, 0);
    takeAndDiscard(match, "Kd");
    // Kd makes no set in the hand of player 1, and player 2 has to wait for his turn.
    EXPECT_FALSE(match.objection(1, Action::Eat).isEmpty());
    EXPECT_FALSE(match.objection(2, Action::Take).isEmpty());
    takeAndDiscard(match, "8d");
    // Empties the list of steps, so that the count below covers the eating alone.
    match.takeSteps();

    ASSERT_TRUE(match.objection(2, Action::Eat).isEmpty());
    match.act(Action::Eat);
    EXPECT_EQ(match.laid(2), cards("8d"));
    // Eating 8d left player 1 without a discard, so Kd has moved to him from player 0. The eaten
    // card and the moved one make the two steps.
    EXPECT_EQ(match.discards(0), Cards());
    EXPECT_EQ(match.discards(1), cards("Kd"));
    EXPECT_EQ(match.takeSteps().size(), 2);
    const auto payments = match.takePayments();
    ASSERT_EQ(payments.size(), 1);
    EXPECT_EQ(payments[0].from, 1);
    EXPECT_EQ(payments[0].to, 2);
    // 8s has to stay for the eaten 8d, and 8d itself can't be thrown away again. Two cards at once
    // are refused as well.
    EXPECT_FALSE(match.objection(2, Action::Discard, cards("8s")).isEmpty());
    EXPECT_FALSE(match.objection(2, Action::Discard, cards("8d")).isEmpty());
    EXPECT_FALSE(match.objection(2, Action::Discard, cards("Ks Qs")).isEmpty());
    EXPECT_TRUE(match.objection(2, Action::Discard, cards("Ks")).isEmpty());
}

TEST(PhomMatch, InTheLastRoundSetsAreLaidDownAndCardsSentToThem)
{
    Match match(cards("3s 3c 3d 9h Tc Ks Qd 2h 6d  5s 6s 7s 3h Jd Qc 2c 9c Td"
                      "  Ah Ad 8d 8h Kc 4h 6c Jh"),
                {0, 1}, 0);
    // Everyone throws away the card he has just drawn, three times each, so both hands are still
    // as dealt when the fourth and last round begins.
    for (const char *card : {"Ah", "Ad", "8d", "8h", "Kc", "4h"})
        takeAndDiscard(match, card);

    match.act(Action::Take);
    EXPECT_EQ(match.phase(), Phase::LayingDown);
    // With a set in hand he can't discard yet. A pair is no set, and 3h is in the other player's
    // hand.
    EXPECT_FALSE(match.objection(0, Action::Discard, cards("Ks")).isEmpty());
    EXPECT_FALSE(match.objection(0, Action::LayDown, cards("3s 3c")).isEmpty());
    EXPECT_FALSE(match.objection(0, Action::LayDown, cards("3s 3c 3h")).isEmpty());
    ASSERT_TRUE(match.objection(0, Action::LayDown, cards("3s 3c 3d")).isEmpty());
    match.act(Action::LayDown, cards("3s 3c 3d"));
    EXPECT_EQ(match.phase(), Phase::Discarding);
    match.act(Action::Discard, cards("Ks"));

    match.act(Action::Take);
    EXPECT_FALSE(match.objection(1, Action::Send, cards("3h")).isEmpty()); // not before his sets
    match.act(Action::LayDownAll);
    // 5s 6s 7s are down, but the phase stays because 3h still fits the threes of player 0. Jd fits
    // nowhere, so the two can't be sent together.
    EXPECT_EQ(match.phase(), Phase::LayingDown);
    EXPECT_FALSE(match.objection(1, Action::Send, cards("3h Jd")).isEmpty());
    match.act(Action::Send, cards("3h"));
    EXPECT_EQ(match.laid(0).size(), 4);
    match.act(Action::Discard, cards("Qc"));

    EXPECT_EQ(match.phase(), Phase::Over);
    // Player 0 is left with 9h Tc Qd 2h 6d 6c, 45 points, and player 1 with Jd 2c 9c Td Jh, 43
    // points, so the second one wins.
    EXPECT_EQ(match.grades(), (QMap<int, int>{{0, Match::First + 1}, {1, Match::First}}));
}

TEST(PhomMatch, SetsAreChosenWithoutTheCardThatWasEatenForAnotherOne)
{
    // The first player has eaten the 8h, and holds the threes besides.
    Match match(cards("3s 3c 3d 8s 8d Ks Qd 2h 6d  5s 7s 8h 4h Jd Qc 2c 9c Td"
                      "  Ah Kc 6c Jh 5c 9h Tc Ac"),
                {0, 1}, 0);
    takeAndDiscard(match, "Ah");
    takeAndDiscard(match, "8h");
    match.act(Action::Eat);
    match.act(Action::Discard, cards("Ks"));
    // When he ate, his Ah passed to player 1. With Ks, Jh and 9h he has three discards after this
    // loop, so his next take opens his last round.
    for (const char *card : {"6c", "Jh", "5c", "9h", "Tc"})
        takeAndDiscard(match, card);
    match.act(Action::Take);
    ASSERT_EQ(match.phase(), Phase::LayingDown);

    // A player names only cards from his hand. No eaten card completes 3s 3c, while 8s 8d is
    // enough further down because 8h already lies on the table.
    EXPECT_FALSE(match.objection(0, Action::LayDown, cards("3s 3c")).isEmpty());
    ASSERT_EQ(match.objection(0, Action::LayDown, cards("3s 3c 3d")), QString());
    match.act(Action::LayDown, cards("3s 3c 3d"));
    EXPECT_EQ(match.laid(0), cards("3s 3c 3d 8h"));
    ASSERT_EQ(match.phase(), Phase::LayingDown) << "the other set is still to be laid down";
    ASSERT_EQ(match.objection(0, Action::LayDown, cards("8s 8d")), QString());
    match.act(Action::LayDown, cards("8s 8d"));
    EXPECT_EQ(match.laid(0).size(), 6);
    EXPECT_EQ(match.phase(), Phase::Discarding);
}

TEST(PhomMatch, OpponentKeepsHisSetAlsoBesideManyPairs)
{
    Match match(cards("5s 5d 5h 3s 3d 8s 9c Th Kd  Ac 2h 4c 6d 7h 8d Jc Qh Kc  Ah"), {0, 1}, 0);
    match.act(Action::Take);
    // Only the fives make a set, and Kd has the most points of the other cards.
    EXPECT_EQ(choose(match).cards, cards("Kd"));
}

TEST(PhomMatch, OpponentsPlayMatchesToTheEndAndKeepToTheRules)
{
    int eaten = 0, sent = 0, withoutSet = 0, allInSets = 0;
    for (quint32 seed = 0; seed < 2000; ++seed) {
        QRandomGenerator random(seed);
        const int count = 2 + int(seed % 3);
        // The seats aren't in rising order, so turns have to follow this list and not the numbers.
        // Seed 5 gives four players and lets seat 0 begin.
        const QList<int> seats = QList<int>{3, 0, 2, 1}.first(count);
        const Cards deck = shuffledDeck(52, random);
        Match match(deck, seats, seats[seed % count]);
        // Only Take brings a new card from the deck; eating and sending move cards that are
        // already out. Two players start with 18 cards and have 19 after the first take.
        qsizetype taken = count * Match::CardsEach;
        QMap<int, int> balance;
        for (int move = 0; match.phase() != Phase::Over; ++move) {
            // A match that never ends fails here instead of hanging the test.
            ASSERT_LT(move, 200) << "Match " << seed;
            const auto [action, cards] = choose(match);
            const QString objection = match.objection(match.turn(), action, cards);
            ASSERT_TRUE(objection.isEmpty()) << objection.toStdString() << ", match " << seed;
            taken += action == Action::Take;
            eaten += action == Action::Eat;
            sent += action == Action::Send;
            match.act(action, cards);

            // After every move the hands, laid cards and discards together must be exactly the
            // cards dealt and drawn so far, none lost and none doubled. Sorting makes it
            // unimportant where each one lies.
            Cards all;
            for (const int seat : seats)
                all << match.hand(seat) << match.laid(seat) << match.discards(seat);
            std::sort(all.begin(), all.end());
            Cards expected = deck.first(taken);
            std::sort(expected.begin(), expected.end());
            ASSERT_EQ(all, expected) << "Match " << seed;
        }
        for (const Match::Payment &payment : match.takePayments()) {
            EXPECT_GT(payment.bets, 0);
            balance[payment.from] -= payment.bets;
            balance[payment.to] += payment.bets;
        }
        EXPECT_EQ(match.grades().size(), count);
        EXPECT_NE(match.winner(), Match::Nobody);
        // Keys get into the map only through payments, so this proves that everyone has paid or
        // received something.
        EXPECT_EQ(balance.size(), count);
        withoutSet += match.grades().values().contains(Match::WithoutSet);
        const bool isAllInSets = match.grades()[match.winner()] == Match::AllInSets;
        allInSets += isAllInSets;
        // A match won with all cards in sets may stop before the rounds are through. Otherwise the
        // piles must be even at the end, however much was eaten.
        for (const int seat : seats)
            EXPECT_TRUE(isAllInSets || match.discards(seat).size() == Match::Rounds) << seed;
    }
    // The checks above would mean little if the random matches hardly ever reached these cases.
    EXPECT_GT(eaten, 2000);
    EXPECT_GT(sent, 200);
    EXPECT_GT(withoutSet, 50);
    EXPECT_GT(allInSets, 20);
}
