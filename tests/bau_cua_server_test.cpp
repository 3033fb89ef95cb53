/*
 * Tests the rounds of Bầu Cua on the practice server without the game's window. The timetable runs
 * by hand, so a test decides when a phase ends, and a Peer sends and receives the raw messages.
 * One test watches the sum of all chips over many rounds, the other follows single bets from the
 * check to the payout.
 */
#include "practice/practice_server.h"
#include "tests/peer.h"

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

struct BauCuaServerTest : testing::Test {
    BauCuaServerTest()
    {
        EXPECT_TRUE(practice.start());
        practice.timetable.runByHand();
    }

    void goTo(const QString &phase)
    {
        // Returns at once if the phase is already on.
        while (practice.bauCua.phase() != phase)
            practice.timetable.advance(0.5);
    }
    qint64 chips() const
    {
        // Counts house, accounts and the opponents of both rooms, since chips only change hands
        // among them.
        qint64 sum = practice.accounts.house.chips;
        for (const Account *account : practice.accounts.named({}))
            sum += account->chips;
        const EndlessRounds *const rooms[] = {&practice.taiXiu, &practice.bauCua};
        for (const EndlessRounds *room : rooms) {
            for (const Account &opponent : room->opponents())
                sum += opponent.chips;
        }
        return sum;
    }

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
};

TEST_F(BauCuaServerTest, NoChipIsLostOrMadeInAThousandRounds)
{
    const qint64 all = chips();
    const Account &opponent = practice.bauCua.opponents().front();
    QSet<qint64> balances;
    for (int round = 0; round < 1000; ++round) {
        practice.timetable.advance(BauCuaRounds::RoundSeconds);
        ASSERT_EQ(chips(), all) << round;
        balances << opponent.chips;
    }
    // Equal sums alone would also come out if nobody bet; many different balances show that chips
    // do move.
    EXPECT_GT(balances.size(), 500) << "he plays";
}

TEST_F(BauCuaServerTest, StakesAreCheckedAndPaidForEachDie)
{
    Account &account = *practice.accounts.find(u"demo"_s);
    Peer player(practice, u"demo"_s);
    player.send(OutMessage("BAUCUA.ENTER"));
    EXPECT_EQ(player.receive("BAUCUA.ENTER").readByte(), 0);
    const qint64 before = account.chips;
    const auto bet = [&](int total, const QString &stakes) {
        player.send(OutMessage("BAUCUA.BET").writeInt(total).writeString(stakes));
        return player.receive("BAUCUA.BET").readByte() == 0;
    };
    goTo(u"prepare"_s);
    EXPECT_FALSE(bet(100, u"100-0-0-0-0-0"_s));
    goTo(u"bet"_s);
    // Among them are a negative stake hidden in a right sum, five stakes in place of six, a sum
    // that differs from the total, and one chip more than he has. 2147483647 twice and 4 make
    // 4294967298, which would wrap round to just 2 in 32 bits.
    const std::pair<int, QString> unsound[] = {
        {0, u"0-0-0-0-0-0"_s},         {100, u"200--100-0-0-0-0"_s}, {100, u"100-0-0-0-0"_s},
        {100, u"100-100-0-0-0-0"_s},   {-100, u"-100-0-0-0-0-0"_s},  {100, u"a-100-0-0-0-0"_s},
        {2, u"2147483647-2147483647-4-0-0-0"_s}, {int(before) + 1, u"%1-0-0-0-0-0"_s.arg(before + 1)},
    };
    for (const auto &[total, stakes] : unsound)
        EXPECT_FALSE(bet(total, stakes)) << stakes.toStdString();
    EXPECT_EQ(account.chips, before);

    // A shrimp on two dice, a rooster on one; the gourd is lost.
    ASSERT_TRUE(bet(1000, u"1000-0-0-0-0-0"_s));
    // A second bet adds to the first: 1,000 and 70,000 make 71,000.
    ASSERT_TRUE(bet(70'000, u"0-20000-0-0-50000-0"_s));
    EXPECT_EQ(account.chips, before - 71'000);
    practice.bauCua.next = {2, 2, 5};
    goTo(u"paid"_s);
    practice.timetable.advance(0.1);
    // The stake comes back with as much again for each die that matches: 20,000 x 3 for two,
    // 50,000 x 2 for one.
    EXPECT_EQ(account.chips, before - 71'000 + 60'000 + 100'000);
    InMessage payouts = player.receive("BAUCUA.DIVIDE_CHIP");
    payouts.readByte();
    EXPECT_EQ(payouts.readString(), u"2-60000;5-100000;"_s);
}
