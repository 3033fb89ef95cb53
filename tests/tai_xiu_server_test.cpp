/*
 * Checks that no Gold appears or vanishes in a round of bets. The first test works on TaiXiuBets
 * alone with random stakes, balancing them before it settles each account. The second plays
 * through the server as a client, with the timetable moved by hand from phase to phase, and
 * compares the sum of all chips before and after.
 */
#include "practice/practice_server.h"
#include "tests/peer.h"

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

TEST(TaiXiuBetsTest, EveryRoundAddsUp)
{
    QRandomGenerator random(7);
    std::array<Account, 9> players;
    for (int round = 0; round < 1000; ++round) {
        TaiXiuBets bets;
        QHash<const Account *, qint64> staked;
        // From 0 to 29 bets among nine players, so empty rounds occur, as do players with several
        // stakes or stakes on both sides.
        const int count = random.bounded(30);
        for (int i = 0; i < count; ++i) {
            Account &player = players[random.bounded(9)];
            const int amount = random.bounded(1, 100'000);
            bets.add(player, random.bounded(2), amount);
            staked[&player] += amount;
        }
        bets.balance();
        ASSERT_EQ(bets.pot(TaiXiuBets::Tai), bets.pot(TaiXiuBets::Xiu));
        const int winner = random.bounded(2);
        qint64 paid = 0;
        qint64 fees = 0;
        for (const TaiXiuBets::Stake &stake : bets.stakes()) {
            ASSERT_GE(stake.amount, 0);
            // If 700 was staked and 500 stays, the refund must be 200 to bring this to zero.
            staked[stake.player] -= stake.amount + stake.refund;
            paid += stake.won(winner);
            // Rounded down for each stake; a fee on the whole pot could come out higher and break
            // the sum below.
            fees += stake.side == winner ? stake.amount * TaiXiuBets::Fee / 100 : 0;
        }
        for (const qint64 left : std::as_const(staked))
            ASSERT_EQ(left, 0) << "each stake lies there or went back";
        // Both sides are equal after balance(), so twice the winning pot is everything that was
        // staked and kept.
        ASSERT_EQ(paid + fees, 2 * bets.pot(winner));
    }
}

struct TaiXiuServerTest : testing::Test {
    TaiXiuServerTest()
    {
        EXPECT_TRUE(practice.start());
        practice.timetable.runByHand();
    }

    void goTo(const QString &phase)
    {
        // Returns at once if the phase is already there, so reaching the next round's "bet" takes
        // a detour through another phase.
        while (practice.taiXiu.phase() != phase)
            practice.timetable.advance(0.5);
    }
    qint64 chips() const
    {
        // The fee on a win has to turn up in one of these balances for the total to stay the same.
        qint64 sum = practice.accounts.house.chips;
        for (const Account *account : practice.accounts.named({}))
            sum += account->chips;
        for (const Account &opponent : practice.taiXiu.opponents())
            sum += opponent.chips;
        return sum;
    }

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
};

TEST_F(TaiXiuServerTest, TooMuchOnOneSideGoesBackAndTheRestIsPaid)
{
    Account &account = *practice.accounts.find(u"demo"_s);
    account.chips = 1'000'000'000; // more than all others have
    const qint64 all = chips();
    Peer player(practice, u"demo"_s);
    const qint64 before = account.chips;
    player.send(OutMessage("TAIXIU.ENTER"));
    EXPECT_EQ(player.receive("TAIXIU.ENTER").readByte(), 0);

    const auto bet = [&](qint64 stake, int side) {
        player.send(OutMessage("TAIXIU.BET").writeLong(stake).writeByte(side));
        return player.receive("TAIXIU.BET").readByte() == 0;
    };
    goTo(u"prepare"_s);
    EXPECT_FALSE(bet(100, 0));
    goTo(u"bet"_s);
    for (const qint64 stake : {qint64(0), qint64(-5), before + 1})
        EXPECT_FALSE(bet(stake, 0)) << stake;
    EXPECT_FALSE(bet(100, 2));
    EXPECT_EQ(account.chips, before);
    while (practice.taiXiu.phase() == u"bet")
        practice.timetable.advance(0.5);
    EXPECT_FALSE(bet(100, 0)) << "the gate is closed";

    goTo(u"prepare"_s);
    goTo(u"bet"_s);
    ASSERT_TRUE(bet(before, 1)) << "first of all, so that part of it stays";
    EXPECT_EQ(account.chips, 0) << "a stake can't be played twice";
    // Set before the result is shown; with these dice side 1, where he bet, wins.
    practice.taiXiu.next = {1, 2, 3};
    goTo(u"showResult"_s);
    InMessage refund = player.receive("TAIXIU.REFUND");
    refund.readByte();
    const qint64 stays = refund.readLong();
    EXPECT_EQ(refund.readByte(), 1);
    // The message names what stays, not what returns: if 300 stays of 1,000,000,000, he has
    // 999,999,700 again.
    EXPECT_EQ(account.chips, before - stays);
    goTo({});
    practice.timetable.advance(0.1);
    const qint64 profit = stays - stays * TaiXiuBets::Fee / 100;
    EXPECT_EQ(account.chips, before + profit);
    InMessage result = player.receive("TAIXIU.DIVIDE_CHIP");
    result.readByte();
    // Only the gain after the fee is told, without the stake that came back with it.
    EXPECT_EQ(result.readInt(), profit);
    EXPECT_EQ(chips(), all);
}
