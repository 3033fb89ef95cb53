/*
 * Plays poker hands against the practice server and checks each message that its player reads.
 * Player asserts while it reads, so a wrong deal, board or showdown fails whichever test is
 * running. It also keeps what it has read (middle, strengths, markers), and the tests look at that
 * afterwards. The tests drive the server with runUntil and the timetable, and some change a seat's
 * account directly to set up a shortage of chips.
 */
#include "practice/mau_binh/rules.h"
#include "practice/poker/rules.h"
#include "tests/betting_player.h"
#include "tests/waiting.h"

#include <QTest>

using namespace Qt::StringLiterals;

namespace {

struct Player : BettingPlayer {
    using BettingPlayer::BettingPlayer;

    void read(Command command, InMessage message) override
    {
        // The five open cards come as 3 + 1 + 1: an empty middle must get three, any other one
        // more.
        if (command == "DEAL") {
            const Cards cards = message.readByteList();
            EXPECT_EQ(cards.size(), middle.isEmpty() ? 3 : 1);
            middle << cards;
            message.readInt();
        } else if (command == "SHOW_PLAYER_CARD") {
            EXPECT_EQ(middle.size(), 5);
            const int best = message.readByte();
            const QString name = message.readString();
            for (int players = message.readByte(); players > 0; --players) {
                const int player = message.readByte();
                const Cards cards = message.readByteList();
                // Checked both ways: his own slot must show exactly his hand, and no other slot
                // may show the same cards.
                EXPECT_EQ(cards == hand, player == slot);
                const Cards five = message.readByteList();
                EXPECT_TRUE(holds(cards + middle, five));
                strengths[player] = Poker::strengthOf(five);
                EXPECT_EQ(message.readString(), MauBinh::nameOf(strengths[player]));
            }
            // Compares strengths and not slots, so with a tie any of the strongest players may be
            // named as best.
            EXPECT_EQ(strengths[best], *std::max_element(strengths.begin(), strengths.end()));
            EXPECT_EQ(name, MauBinh::nameOf(strengths[best]));
        } else {
            BettingPlayer::read(command, message);
            return;
        }
        // Fails on a message that is too short as well as on one with fields left over.
        EXPECT_TRUE(message.isOk() && message.atEnd());
    }

    void readBoard(InMessage &message) override
    {
        readHands(message);
        // Other players' cards must arrive hidden, and his own must not.
        for (auto cards = hands.begin(); cards != hands.end(); ++cards)
            EXPECT_EQ(*cards == Cards({Hidden, Hidden}), cards.key() != slot);
        for (int &marker : markers)
            marker = message.readByte();
    }

    int markers[3] = {-1, -1, -1}; // dealer and blinds
};

struct PokerServerTest : BettingServerTest {
    PokerServerTest() : BettingServerTest(u"poker"_s) {}
};

} // namespace

TEST_F(PokerServerTest, HandsArePlayedForThePot)
{
    Player demo(practice, u"demo"_s, table);
    // An answer that isn't empty is a refusal: there is no hand yet in which he could check.
    EXPECT_FALSE(demo.move(OutMessage("CHECK")).isEmpty());
    int compared = 0;
    QSet<int> dealers;
    for (int hand = 0; hand < 12; ++hand) {
        playHand(demo, hand);
        // A hand may end without a showdown, so just one of the twelve has to reach it.
        compared += !demo.strengths.isEmpty();
        dealers << demo.markers[0];
    }
    EXPECT_GT(compared, 0);
    // Twelve hands are enough for each of nine slots to have been the dealer.
    EXPECT_EQ(dealers.size(), 9);
    EXPECT_TRUE(demo.askedIn.contains(u"callTurn"_s));
}

TEST_F(PokerServerTest, WhoSleepsOrLeavesRisksNothingMore)
{
    auto lost = std::make_unique<Player>(practice, u"demo"_s, table);
    sleep(*lost);
    // Emptied so that the wait below ends with the next deal and not with the cards he already
    // has.
    lost->hand.clear();
    ASSERT_TRUE(runUntil(*lost, [&] { return !lost->hand.isEmpty(); })); // the next hand
    ASSERT_TRUE(runUntil(*lost, [&] { return isAsked(*lost) && lost->stateName() == u"callTurn"; }));
    // Noted now, because reset() destroys the player and what he has read.
    const int slot = lost->slot;
    const qint64 bet = lost->bets[slot];
    lost.reset();
    EXPECT_TRUE(QTest::qWaitFor([&] { return practice.sessions().isEmpty(); }, LongestWaitMs));
    practice.timetable.advance(2);
    ASSERT_TRUE(table.isPlaying());

    Player demo(practice, u"demo"_s, table);
    demo.look();
    EXPECT_EQ(demo.slot, slot);
    EXPECT_EQ(demo.bets[slot], bet);
    EXPECT_TRUE(isAsked(demo)); // he has come back in time
    practice.timetable.advance(20);
    demo.follow();
    EXPECT_TRUE(demo.folded.contains(slot));
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
    EXPECT_TRUE(demo.results.contains(slot));
}

TEST_F(PokerServerTest, ChipsSpentElsewhereCantBeBet)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.hand.isEmpty(); }));
    demo.look();
    ASSERT_TRUE(runUntil(demo, [&] { return isAsked(demo); }));
    const qint64 before = demo.bets[demo.slot];
    // A reference to the server's own account, so setting chips acts as if he had spent them in
    // another place.
    Account &account = *table.seats()[demo.slot].account;
    account.chips = 350;
    // The raise of 1000 is accepted although he has 350: the bet grows by 350 and the account ends
    // at 0.
    EXPECT_EQ(demo.move(OutMessage("RAISE").writeInt(1000)), QString());
    demo.follow();
    EXPECT_EQ(account.chips, 0);
    EXPECT_EQ(demo.bets[demo.slot], before + 350);
}

TEST_F(PokerServerTest, WhoHasTooFewChipsOpensThemAll)
{
    Player demo(practice, u"demo"_s, table);
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.hand.isEmpty(); }));
    demo.look();
    // Set before he is asked, since the state of his turn (lastTurn) depends on the chips he has
    // then.
    table.seats()[demo.slot].account->chips = 30;
    ASSERT_TRUE(runUntil(demo, [&] { return isAsked(demo); }));
    EXPECT_EQ(demo.stateName(), u"lastTurn"_s);
    demo.takeTurn(0);
    demo.follow();
    EXPECT_EQ(demo.bets[demo.slot], 30);
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.results.isEmpty(); }));
    EXPECT_FALSE(demo.folded.contains(demo.slot));
    demo.checkPayment();
}
