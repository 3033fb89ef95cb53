#include "practice/betting_opponent.h"

#include <gtest/gtest.h>

#include <numeric>

using namespace Qt::StringLiterals;

namespace {

using Amounts = QList<qint64>; // by seat

QMap<int, qint64> bySeat(const Amounts &amounts)
{
    QMap<int, qint64> map;
    for (int seat = 0; seat < amounts.size(); ++seat)
        map[seat] = amounts[seat];
    return map;
}

Amounts chipsAfter(const BettingRound &bets, const QList<int> &strengths)
{
    const auto shares = bets.divide([&](int seat) { return strengths[seat]; });
    Amounts chips;
    for (const int seat : bets.players())
        chips << bets.left(seat) + shares.value(seat);
    return chips;
}

} // namespace

// "0r50 1c 2f | 1c": who is asked, and what he does: call or check, raise by so much, fold. A bar
// ends a round.
TEST(BettingRoundTest, EverybodyIsAskedInTurnAndGetsWhatHeHasWon)
{
    const struct {
        const char *what;
        Amounts stacks;
        Amounts posted;
        const char *moves;
        QList<int> strengths;
        Amounts chips; // in the end
    } cases[] = {
        {"all check", {100, 100, 100}, {10, 10, 10}, "0c 1c 2c | 0c 1c 2c", {1, 2, 3}, {90, 90, 120}},
        {"one is left", {100, 100, 100}, {10, 10, 10}, "0r50 1f 2f", {1, 2, 3}, {120, 90, 90}},
        {"the big blind has his turn", {100, 100, 100}, {0, 5, 10}, "0c 1c 2r20 0f 1c | 1c 2c",
         {3, 1, 2}, {90, 70, 140}},
        {"side pots", {50, 100, 300}, {10, 10, 10}, "0r40 1r50 2c", {3, 2, 1}, {150, 100, 200}},
        {"the highest bet comes back", {300, 50}, {10, 10}, "0r290 1c", {1, 2}, {250, 100}},
        {"one more is bet beside who is all in", {50, 100, 100}, {10, 10, 10},
         "0r40 1c 2c | 1r50 2f", {3, 2, 1}, {150, 50, 50}},
        {"nobody raises against who is all in", {50, 300}, {10, 10}, "0r40 1r100", {1, 2}, {0, 350}},
        {"too few chips for a full raise", {100, 100}, {10, 10}, "0r85 1r200 0c", {1, 2}, {0, 200}},
        {"a single chip goes to the first", {100, 100, 100}, {10, 10, 5}, "0c 1c 2f", {2, 2, 3},
         {103, 102, 95}},
        {"raises have limits", {1000, 1000}, {10, 10}, "0r900 1c | 0r1 1c", {2, 1}, {1520, 480}},
    };
    for (const auto &one : cases) {
        SCOPED_TRACE(one.what);
        BettingRound bets(bySeat(one.stacks), {10, 500});
        for (int seat = 0; seat < one.posted.size(); ++seat)
            bets.post(seat, one.posted[seat]);
        bets.begin(0);
        for (const QString &move : QString::fromLatin1(one.moves).split(u' ')) {
            if (move == u"|") {
                ASSERT_EQ(bets.turn(), BettingRound::Nobody);
                bets.gather();
                bets.begin(0);
                continue;
            }
            ASSERT_EQ(bets.turn(), move[0].digitValue()) << move.toStdString();
            if (move[1] == u'f')
                bets.fold();
            else if (move[1] == u'r')
                bets.raise(move.mid(2).toInt());
            else
                bets.call();
        }
        EXPECT_EQ(bets.turn(), BettingRound::Nobody);
        bets.gather();
        EXPECT_EQ(chipsAfter(bets, one.strengths), one.chips);
    }
}

TEST(BettingRoundTest, NoChipIsLostInThousandsOfHands)
{
    constexpr qint64 Bet = 100;
    QRandomGenerator random(5);
    int folds = 0, raises = 0, allIn = 0;
    for (int hand = 0; hand < 3000; ++hand) {
        Amounts stacks;
        QList<int> strengths;
        for (int left = random.bounded(2, 10); left > 0; --left) {
            stacks << Bet + random.bounded(random.bounded(1, 40) * int(Bet));
            strengths << random.bounded(5);
        }
        BettingRound bets(bySeat(stacks), {Bet, 10 * Bet});
        bets.post(0, Bet / 2);
        bets.post(1, Bet);
        for (int round = 0; round < 4; ++round) {
            bets.begin(round == 0 ? bets.after(1) : 0);
            for (int turns = 0; bets.turn() != BettingRound::Nobody; ++turns) {
                ASSERT_LT(turns, 500);
                const int seat = bets.turn();
                const qint64 highest = bets.highest();
                playTurn(bets, (strengths[seat] + random.generateDouble()) / 5, Bet, random);
                folds += !bets.isIn(seat);
                raises += bets.highest() > highest;
                allIn += bets.left(seat) == 0;
                ASSERT_GE(bets.left(seat), 0);
            }
            bets.gather();
        }
        const Amounts chips = chipsAfter(bets, strengths);
        ASSERT_EQ(std::accumulate(chips.begin(), chips.end(), qint64(0)),
                  std::accumulate(stacks.begin(), stacks.end(), qint64(0)));
    }
    // They do all that can be done.
    EXPECT_GT(folds, 1000);
    EXPECT_GT(raises, 1000);
    EXPECT_GT(allIn, 100);
}
