/*
 * Checks the rules of Chắn and the play of the practice opponents without a screen. Hands are
 * split into pairs first; then the opponents' own choices play whole matches, with the rules asked
 * before a card is put down or taken and the cards counted after each move. At last a practice
 * table runs on a clock moved by hand while a peer reads its messages. Fixed seeds make a failure
 * come back the same.
 */
#include "practice/chan/opponent.h"
#include "practice/practice_server.h"
#include "tests/peer.h"

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;

// Văn are 0 to 8, sách 9 to 17, vạn 18 to 26, by their number; chi chi is 27.
TEST(Chan, CardsGoInPairsOfEqualOnesFirst)
{
    struct Case {
        Cards cards;
        int equal;
        int ofNumber;
        int single;
    };
    // Equal cards pair up before those of one number: 1, 1, 1, 10 gives 1 with 1, then 1 with 10,
    // which are 9 apart. Of 1, 10, 19 two make a pair and one stays single.
    for (const auto &[cards, equal, ofNumber, single] : {
             Case{{1, 1}, 1, 0, 0}, Case{{1, 10}, 0, 1, 0}, Case{{1, 2}, 0, 0, 2},
             Case{{1, 1, 10}, 1, 0, 1}, Case{{1, 1, 1, 10}, 1, 1, 0}, Case{{1, 10, 19}, 0, 1, 1},
             Case{{27, 27, 27}, 1, 0, 1}, Case{{27, 8}, 0, 0, 2},
         }) {
        const Chan::Pairs pairs = Chan::pairsIn(cards);
        EXPECT_TRUE(pairs.equal == equal && pairs.ofNumber == ofNumber && pairs.single == single)
            << pairs.equal << ' ' << pairs.ofNumber << ' ' << pairs.single;
    }
}

TEST(Chan, OpponentsPlayMatchesToTheEndAndKeepToTheRules)
{
    int wins = 0;
    for (quint32 seed = 0; seed < 300; ++seed) {
        QRandomGenerator random(seed);
        // Seed 4 gives 2 + 1 = 3 players, at seats 0 to 2.
        const QList<int> players = QList<int>{0, 1, 2, 3}.mid(0, 2 + int(seed % 3));
        Chan::Match match(Chan::Match::shuffledDeck(random), players, 1);
        for (int move = 0; !match.isOver(); ++move) {
            ASSERT_LT(move, 1000);
            const int seat = match.turn();
            // With no card open, the seat on turn has to put one down, which passes the turn on.
            // With one open it takes it and stays on turn, or declines when choosePartner()
            // returns a negative number.
            if (match.openDoor() < 0) {
                const int card = Chan::chooseWorst(match);
                ASSERT_TRUE(match.mayPutDown(card));
                match.putDown(card);
                EXPECT_NE(match.turn(), seat);
            } else if (const int partner = Chan::choosePartner(match); partner >= 0) {
                ASSERT_TRUE(match.mayTake(partner));
                match.take(partner);
                EXPECT_EQ(match.turn(), seat);
            } else {
                match.decline();
            }
            // While nothing lies open, the seat that has just moved has taken a card and not yet
            // put one down, so it owns one more than CardsEach; the comparison adds that 1.
            const qsizetype held = match.hand(seat).size() + match.taken(seat).size();
            EXPECT_EQ(held, Chan::Match::CardsEach + (match.openDoor() < 0));
        }
        wins += match.winner() >= 0;
    }
    EXPECT_GT(wins, 200);
}

TEST(Chan, ATableShowsWholeMatches)
{
    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
    practice.timetable.runByHand();
    practice.random.seed(1);
    ASSERT_TRUE(practice.start());
    const GameTable &table = practice.tables.open(u"chan"_s, 0);
    Peer demo(practice, u"demo"_s);
    demo.enter(table);

    enum Line { Stock, Hand, Taken, Door };
    QMap<std::pair<int, int>, Cards> lines; // what lies open, by slot and line
    int matches = 0, taken = 0;
    qint64 sum = 0, most = 0;
    for (int i = 0; i < 1000 && matches < 2; ++i) {
        practice.timetable.advance(1);
        demo.receiveAll([&](Command command, InMessage message) {
            if (command == "START_MATCH") {
                lines.clear();
            } else if (command == "MOVE") {
                const Cards cards = message.readByteList();
                const int from = message.readByte();
                const int fromLine = message.readByte();
                const int to = message.readByte();
                const int toLine = message.readByte();
                ASSERT_EQ(cards.size(), 1);
                // A card can be taken from a door only if it was the last one put there.
                if (fromLine == Door) {
                    ASSERT_EQ((lines[{from, Door}].takeLast()), cards.first());
                    ++taken;
                }
                lines[{to, toLine}] << cards;
            } else if (command == "GAMEOVER") {
                ++matches;
                for (int left = message.readByte(); left > 0; --left) {
                    message.readShort();
                    const qint64 amount = message.readLong();
                    sum += amount;
                    most = std::max(most, amount);
                }
                message.readString();
                EXPECT_TRUE(message.isOk() && message.atEnd());
            }
        });
    }
    EXPECT_EQ(matches, 2);
    EXPECT_GT(taken, 0);
    EXPECT_EQ(sum, 0);
    // The largest gain over both matches is three bets, so at least one of them must have had a
    // winner.
    EXPECT_EQ(most, 3 * table.setup.bet);
}
