/*
 * Checks the rules of the card game from the single play up to whole matches. Text such as "3s 7h"
 * is turned into cards, playOf sorts them into a Kind and beats compares two such plays, so the
 * tables of cases below need no match at all. A Match then adds turns, passes, objections and
 * payments on top of these. The last test lets chooseCards play hundreds of matches against itself
 * and asks the match for an objection before each move.
 */
#include "practice/tien_len/opponent.h"
#include "tests/cards.h"

#include <gtest/gtest.h>

using namespace TienLen;

// A run takes three ranks or more and Pairs three neighbouring pairs or more, while one to four
// cards of a rank are Same. Twos end no run, so K A 2 is nothing, and neither is A 2 3.
TEST(TienLenRules, WhatIsAPlay)
{
    struct Case {
        const char *cards;
        Kind kind;
    };
    // The order in the text doesn't matter: 5h 3s 4d is as good a run as 3 4 5. A None case breaks
    // one condition at a time, such as the gap in 3 4 6 or the third three in 3s 3c 3d 4s 4c 5s.
    for (const auto &[text, kind] : {
             Case{"3s", Kind::Same}, Case{"2h", Kind::Same}, Case{"7s 7h", Kind::Same},
             Case{"Kd Kc Ks", Kind::Same}, Case{"9s 9c 9d 9h", Kind::Same},
             Case{"5h 3s 4d", Kind::Run}, Case{"Qs Ks Ad", Kind::Run},
             Case{"3s 4s 5s 6s 7s 8s 9s Ts Js Qs Ks As", Kind::Run},
             Case{"3s 3d 4s 4h 5c 5d", Kind::Pairs}, Case{"Js Jc Qs Qc Ks Kc As Ac", Kind::Pairs},
             Case{"", Kind::None}, Case{"3s 4s", Kind::None}, Case{"3s 4s 6s", Kind::None},
             Case{"Ks As 2s", Kind::None}, Case{"As 2s 3s", Kind::None},
             Case{"3s 3d 4s", Kind::None},
             Case{"3s 3d 4s 4d", Kind::None}, Case{"Ks Kd As Ad 2s 2d", Kind::None},
             Case{"3s 3d 5s 5d 6s 6d", Kind::None}, Case{"3s 3c 3d 4s 4c 5s", Kind::None},
         })
        EXPECT_EQ(playOf(cards(text)).kind, kind) << text;
}

TEST(TienLenRules, WhatBeatsWhat)
{
    struct Case {
        const char *cards;
        const char *onTable;
        bool beats;
    };
    // Suits rise from s over c and d to h, and twos stand above aces. Between plays of one kind
    // and length the highest card decides: 5s 5h beats 5c 5d because of its heart, and 4s 5s 6h
    // beats 4d 5d 6d though its other cards are lower. Length has to match, so four cards in a row
    // don't beat three.
    for (const auto &[text, onTable, expected] : {
             Case{"4s", "3h", true}, Case{"3h", "3d", true}, Case{"3s", "3c", false},
             Case{"2s", "Ah", true}, Case{"As", "Kh", true}, Case{"3h", "2s", false},
             Case{"5s 5h", "5c 5d", true}, Case{"5s 5c", "4h", false}, Case{"6s", "5s 5c", false},
             Case{"4s 5s 6h", "4d 5d 6d", true}, Case{"5s 6s 7s 8s", "4s 5s 6s", false},
             // Three pairs in a row chop one two, four of a kind two of them.
             Case{"3s 3c 4s 4c 5s 5c", "2h", true}, Case{"3s 3c 4s 4c 5s 5c", "2s 2h", false},
             Case{"3s 3c 4s 4c 5s 5c", "Ah", false}, Case{"3s 3c 3d 3h", "2h", true},
             Case{"3s 3c 3d 3h", "2d 2h", true}, Case{"3s 3c 3d 3h", "2c 2d 2h", false},
             Case{"3s 3c 3d 3h", "Ah", false},
             Case{"3s 3c 4s 4c 5s 5c 6s 6c", "2d 2h", true},
             // And bombs one another.
             Case{"6s 6c 7s 7c 8s 8h", "6d 6h 7d 7h 8c 8d", true},
             Case{"3s 3c 3d 3h", "Qs Qc Ks Kc As Ac", true},
             Case{"Qs Qc Ks Kc As Ac", "3s 3c 3d 3h", false},
             Case{"4s 4c 4d 4h", "3s 3c 3d 3h", true},
             Case{"3s 3c 4s 4c 5s 5c 6s 6c", "As Ac Ad Ah", true},
             Case{"As Ac Ad Ah", "3s 3c 4s 4c 5s 5c 6s 6c", false},
         })
        EXPECT_EQ(beats(playOf(cards(text)), playOf(cards(onTable))), expected)
            << text << " on " << onTable;
}

TEST(TienLenRules, HandsThatWinAtOnceAndWhatIsLeftOver)
{
    // In turn: all twelve ranks from three to ace, four twos, six pairs with gaps between them,
    // and five pairs in a row.
    EXPECT_TRUE(winsAtOnce(cards("3s 4d 5s 6h 7s 8s 9c Ts Js Qs Kd As 3h")));
    EXPECT_TRUE(winsAtOnce(cards("3s 5c 7d 9h Js Kc 4d 6h 8s 2s 2c 2d 2h")));
    EXPECT_TRUE(winsAtOnce(cards("3s 3c 5s 5c 7s 7c 9s 9c Js Jc Ks Kc 2h")));
    EXPECT_TRUE(winsAtOnce(cards("3s 3c 4s 4c 5s 5c 6s 6c 7s 7c 9s Jc Kh")));
    // Near misses: the fifth pair is 8 instead of 7, which breaks the row, and the run to the ace
    // starts at four, so it has eleven ranks instead of twelve.
    EXPECT_FALSE(winsAtOnce(cards("3s 3c 4s 4c 5s 5c 6s 6c 8s 8c 9s Jc Kh")));
    EXPECT_FALSE(winsAtOnce(cards("4s 5d 6s 7h 8s 9s Tc Js Qs Ks Ad 2s 2h")));

    // Bets for what stays in a losing hand. A black two costs 1 and a red one 2, so 2s 2d makes 3;
    // four of a kind adds 3, which gives 4 with the 2c, and three pairs in a row cost 2. Plain
    // cards are free.
    EXPECT_EQ(fineFor(cards("3s 7d Kc")), 0);
    EXPECT_EQ(fineFor(cards("3s 2s 2d")), 3);
    EXPECT_EQ(fineFor(cards("5s 5c 5d 5h 2c")), 4);
    EXPECT_EQ(fineFor(cards("4s 4c 5s 5c 6s 6c 9h")), 2);
}

TEST(TienLenMatch, TheLowestCardOpensTheFirstMatchAndTheWinnerTheNext)
{
    const Match::Hands hands{cards("3s 4s 9c"), cards("3d 5s"), {}, {}};
    Match first(hands);
    EXPECT_EQ(first.turn(), 0); // with the three of spades
    // The first play of a first match must hold the lowest card, so 9c is refused although seat 0
    // has it and is to move.
    EXPECT_FALSE(first.objection(0, cards("9c")).isEmpty());
    EXPECT_FALSE(first.objection(1, cards("3d")).isEmpty());
    // Who leads has nothing to beat and may not pass.
    EXPECT_FALSE(first.objectionToPass(0).isEmpty());
    EXPECT_TRUE(first.objection(0, cards("3s")).isEmpty());

    // With a leader given, the lowest card no longer matters: seat 1 may open with 5s and keep the
    // 3d.
    const Match next(hands, 1);
    EXPECT_EQ(next.turn(), 1);
    EXPECT_TRUE(next.objection(1, cards("5s")).isEmpty());
    // No cards, a card of another hand, one card named twice, and two cards that form no play.
    for (const char *bad : {"", "4s", "5s 5s", "5s 3d"})
        EXPECT_FALSE(next.objection(1, cards(bad)).isEmpty()) << bad;
}

TEST(TienLenMatch, WhoeverIsChoppedLastPaysForAll)
{
    // Each of the three who chop or are chopped keeps a nine to the end. Without it a hand would
    // run empty and the match would be over before the trick is.
    Match match({cards("2h 4c 9s"), cards("4s 4d 5s 5d 6s 6c 9c"), cards("Ts Tc Td Th 9d"),
                 cards("5h 5c Ks 9h")},
                0);
    match.play(cards("4c"));
    match.pass(); // 1
    match.pass(); // 2
    match.pass(); // 3
    EXPECT_TRUE(match.trick().isEmpty());
    match.play(cards("2h"));
    match.play(cards("4s 4d 5s 5d 6s 6c"));
    match.play(cards("Ts Tc Td Th"));
    match.pass(); // 3
    match.pass(); // 0
    // Seat 1 is asked once more, as his pairs have been beaten since he played. His pass ends the
    // trick and seat 2 leads.
    EXPECT_EQ(match.turn(), 1);
    match.pass();
    EXPECT_EQ(match.turn(), 2);
    const QList<Match::Payment> payments = match.takePayments();
    // One payment is left of two chops: seat 1 takes over what seat 0 would have owed for the two,
    // and seat 0 pays nothing.
    ASSERT_EQ(payments.size(), 1);
    EXPECT_EQ(payments[0].from, 1);
    EXPECT_EQ(payments[0].to, 2);
    EXPECT_EQ(payments[0].bets, 2 + 2); // a red two, three pairs
}

TEST(TienLenMatch, FourPairsInARowChopEvenAfterAPass)
{
    Match match({cards("9s 2h 3s"), cards("Kc 3c"), cards("5h 5c 6d 6h 7s 7c 8c 8d 2s"), {}}, 0);
    match.play(cards("9s"));
    match.play(cards("Kc"));
    match.pass(); // 2
    match.play(cards("2h"));
    match.pass(); // 1
    // Seat 2 has passed in this trick and still gets a turn, since he holds four pairs in a row
    // and a two lies on the table. A single card is refused to him all the same.
    ASSERT_EQ(match.turn(), 2);
    EXPECT_FALSE(match.objection(2, cards("5h")).isEmpty());
    EXPECT_TRUE(match.objection(2, cards("5h 5c 6d 6h 7s 7c 8c 8d")).isEmpty());
    match.pass();
    EXPECT_EQ(match.turn(), 0); // and he isn't asked again
}

TEST(TienLenMatch, OpponentsPlayMatchesToTheEndAndKeepToTheRules)
{
    int chops = 0, leader = -1;
    for (quint32 seed = 0; seed < 300; ++seed) {
        QRandomGenerator random(seed);
        const Cards deck = shuffledDeck(52, random);
        // Two, three and four players take turns with the seed.
        const int players = 2 + int(seed % 3);
        Match::Hands hands;
        for (int seat = 0; seat < players; ++seat)
            hands[seat] = deck.mid(seat * Match::CardsEach, Match::CardsEach);
        // The last winner leads if his seat is taken this time. After seat 3 has won among four,
        // the next match has two players, so -1 lets the lowest card open.
        Match match(hands, leader < players ? leader : -1);
        qsizetype played = 0;
        for (int move = 0; match.winner() < 0; ++move) {
            // Stops a match that would never end, for instance if everybody kept passing.
            ASSERT_LT(move, 500) << "Match " << seed;
            const Cards choice = chooseCards(match);
            const QString objection = choice.isEmpty() ? match.objectionToPass(match.turn())
                                                       : match.objection(match.turn(), choice);
            ASSERT_TRUE(objection.isEmpty()) << objection.toStdString() << ", match " << seed;
            choice.isEmpty() ? match.pass() : match.play(choice);
            played += choice.size();
            // The winner is checked first so that the payments of the final move aren't taken
            // here; the settlement below needs them.
            chops += match.winner() < 0 && !match.takePayments().isEmpty();
        }
        leader = match.winner();
        int losers = 0;
        for (const Match::Payment &payment : match.takePayments())
            losers += payment.to == leader && payment.from != leader && payment.bets > 0;
        // Each loser pays the winner at least once, and a loser may appear in more than one
        // payment.
        EXPECT_GE(losers, players - 1);
        for (int seat = 0; seat < Match::Seats; ++seat)
            played += match.hand(seat).size();
        // Cards played and cards left must add up to what was dealt, for example 39 with three
        // players. A card lost or played twice would show here.
        EXPECT_EQ(played, players * Match::CardsEach);
    }
    EXPECT_GT(chops, 0); // they know what their bombs are for
}
