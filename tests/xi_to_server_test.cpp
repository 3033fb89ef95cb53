#include "practice/mau_binh/rules.h"
#include "tests/betting_player.h"
#include "tests/waiting.h"

#include <QTest>

using namespace Qt::StringLiterals;

namespace {

struct Player : BettingPlayer {
    using BettingPlayer::BettingPlayer;

    void read(Command command, InMessage message) override
    {
        if (command == "MOVE") {
            const Cards cards = message.readByteList();
            message.readShort(); // from the deck
            const int player = message.readByte();
            message.readByte();
            EXPECT_EQ(message.readByte(), hands[player].size());
            hands[player] << cards;
            EXPECT_LE(message.readInt(), std::accumulate(bets.begin(), bets.end(), qint64(0)));
        } else if (command == "SHOW_PLAYER_CARD") {
            const int player = message.readByte();
            const Cards cards = message.readByteList();
            EXPECT_EQ(cards.size(), 5);
            EXPECT_EQ(cards.mid(1), hands[player].mid(1));
            strengths[player] = MauBinh::strengthOf(cards);
            EXPECT_EQ(message.readString(), MauBinh::nameOf(strengths[player]));
        } else {
            BettingPlayer::read(command, message);
            return;
        }
        EXPECT_TRUE(message.isOk() && message.atEnd());
    }

    void readBoard(InMessage &message) override
    {
        readHands(message);
        for (auto cards = hands.begin(); cards != hands.end(); ++cards)
            EXPECT_EQ(cards->first() == Hidden, cards.key() != slot);
    }
};

struct XiToServerTest : BettingServerTest {
    XiToServerTest() : BettingServerTest(u"xito"_s) {}
};

} // namespace

TEST_F(XiToServerTest, HandsArePlayedForThePot)
{
    Player demo(practice, u"demo"_s, table);
    EXPECT_FALSE(demo.move(OutMessage("FOLD")).isEmpty());
    int compared = 0;
    for (int hand = 0; hand < 12; ++hand) {
        playHand(demo, hand);
        compared += !demo.strengths.isEmpty();
    }
    EXPECT_GT(compared, 0);
    EXPECT_TRUE(demo.askedIn.contains(u"checkTurn"_s));
    EXPECT_TRUE(demo.askedIn.contains(u"callTurn"_s));
}

TEST_F(XiToServerTest, WhoSleepsRisksNothingMore)
{
    Player demo(practice, u"demo"_s, table);
    sleep(demo);
}

TEST_F(XiToServerTest, NobodyBringsMoreThanTheTableAllows)
{
    GameTable &small = practice.tables.open(u"xito"_s, 0, {{u"maxBet"_s, u"10"_s}});
    Player demo(practice, u"demo"_s, small);
    ASSERT_TRUE(runUntil(demo, [&] { return !demo.hand.isEmpty(); }));
    EXPECT_EQ(demo.available, 10 * small.setup.bet);
    demo.look();
    ASSERT_TRUE(runUntil(demo, [&] { return isAsked(demo) || !demo.results.isEmpty(); }));
    ASSERT_TRUE(demo.results.isEmpty());
    EXPECT_EQ(demo.move(OutMessage("RAISE").writeInt(1'000'000)), QString());
    demo.follow();
    EXPECT_EQ(demo.bets[demo.slot], 10 * small.setup.bet);
}

TEST_F(XiToServerTest, WhoComesBackSeesTheHandsThatAreCompared)
{
    auto lost = std::make_unique<Player>(practice, u"demo"_s, table);
    const auto isCompared = [&] { return !lost->strengths.isEmpty(); };
    while (runUntil(*lost, [&] { return isAsked(*lost) || isCompared(); }) && !isCompared()) {
        lost->takeTurn(1);
        lost->follow();
    }
    const QMap<int, int> strengths = lost->strengths;
    EXPECT_FALSE(strengths.isEmpty());
    lost.reset();
    EXPECT_TRUE(QTest::qWaitFor([&] { return practice.sessions().isEmpty(); }, LongestWaitMs));

    Player demo(practice, u"demo"_s, table);
    demo.look();
    demo.follow();
    EXPECT_EQ(demo.strengths, strengths);
}
