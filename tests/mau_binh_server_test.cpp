/*
 * Plays Mậu Binh matches against a running practice server and checks what a connected player sees
 * from the deal to the results. The fixture opens a table, connects a Peer and moves the server's
 * clock by hand; follow then turns the messages that arrived into fields such as turn, board,
 * shown and sums, which the tests look at. Nothing is updated between calls of follow, so after
 * each advance a test has to call it, directly or through runUntil, before it checks anything.
 * START_MATCH clears what belongs to the match before.
 */
#include "practice/mau_binh/opponent.h"
#include "practice/practice_server.h"
#include "table/table_data.h"
#include "tests/peer.h"
#include "tests/waiting.h"

#include <QTest>

#include <gtest/gtest.h>

using namespace Qt::StringLiterals;
using MauBinh::Rows;

namespace {

struct MauBinhServerTest : testing::Test {
    MauBinhServerTest()
    {
        practice.timetable.runByHand();
        practice.random.seed(3); // a special hand comes soon
        EXPECT_TRUE(practice.start());
    }

    // A player at a table of so many seats, and all that the others there do until the clock runs.
    void beginMatch(int seats)
    {
        table = &practice.tables.open(u"maubinh"_s, 0,
                                      {{u"maxNumberOfSlot"_s, QString::number(seats)}});
        demo.emplace(practice, u"demo"_s);
        demo->enter(*table);
        // A turn of slot -1 with a length is the common clock, during which all players arrange
        // their cards at once.
        ASSERT_TRUE(runUntil([&] { return turn.slot == -1 && turn.length > 0; }));
    }

    // Reads the messages before each check and gives up after 1000 steps, which is 500 seconds of
    // the server's clock at the default step. A condition that never holds thus fails the test
    // instead of hanging it.
    bool runUntil(const std::function<bool()> &holds, double step = 0.5)
    {
        for (int i = 0; i < 1000; ++i) {
            follow();
            if (holds())
                return true;
            practice.timetable.advance(step);
        }
        return false;
    }

    void follow()
    {
        demo->receiveAll([this](Command command, InMessage message) {
            if (command == "START_MATCH") {
                // The names and the turn are kept: a showdown overwrites the names, and a test
                // that waits for the next clock must clear the turn itself.
                ready.clear();
                shown.clear();
                specials.clear();
                sums.clear();
                results.clear();
                readMatchPoints(message);
                board = readBoard(message);
            } else if (command == "SET_TURN") {
                turn = readTurn(message);
            } else if (command == "SET_PLAYER_ATTR") {
                ready << message.readByte();
                EXPECT_EQ(message.readAscii(), u"done"_s);
                message.readAscii();
                EXPECT_EQ(message.readByte(), -2);
            } else if (command == "SHOW_PLAYER_CARD") {
                // All hands have to be shown before the points arrive.
                EXPECT_TRUE(sums.isEmpty());
                const int slot = message.readByte();
                shown[slot] = message.readByteList();
                if (const QString key = message.readAscii(); !key.isEmpty())
                    specials[slot] = key;
                message.readShort();
            } else if (command == "DROP") {
                readDuels(message);
            } else if (command == "GAMEOVER") {
                results = readResults(message);
                EXPECT_EQ(message.readString(), QString());
            } else {
                // Other commands are left unread, so they must not reach the check below that
                // every field was consumed.
                return;
            }
            EXPECT_TRUE(message.isOk() && message.atEnd());
        });
    }

    // Adds up the points of each slot over all its duels. What one side of a duel wins the other
    // loses, so both sides together must give zero.
    void readDuels(InMessage &message)
    {
        for (int duels = message.readByte(); duels > 0; --duels) {
            int both = 0;
            EXPECT_EQ(message.readByte(), 2);
            for (int side = 0; side < 2; ++side) {
                const int slot = message.readByte();
                const QString title = message.readAscii();
                message.readAscii();
                // The extra points for winning or losing all three rows come first, and the title
                // must agree with their sign. The points of the single rows are added to them
                // below.
                int sum = message.readByte();
                EXPECT_EQ(title, sum > 0 ? u"win3band"_s : sum < 0 ? u"lost3band"_s : QString());
                EXPECT_EQ(message.readByte(), 3);
                for (int row = 0; row < 3; ++row) {
                    EXPECT_EQ(message.readByte(), row + 1);
                    names[slot][row] = message.readString();
                    sum += message.readByte();
                }
                sums[slot] += sum;
                both += sum;
            }
            EXPECT_EQ(both, 0);
        }
    }

    void leave()
    {
        demo.reset();
        // The server notices a closed connection in real time, not on the timetable. Without this
        // wait a new Peer could arrive while the old session still exists.
        EXPECT_TRUE(QTest::qWaitFor([&] { return practice.sessions().isEmpty(); }, LongestWaitMs));
    }

    // The answer to these rows: empty when they were accepted.
    QString submit(const QList<Cards> &rows)
    {
        OutMessage request("SUBMIT");
        request.writeByte(int(rows.size()));
        for (const Cards &row : rows)
            request.writeByteList(row);
        demo->send(request);
        InMessage answer = demo->receive("SUBMIT");
        return answer.readByte() == 0 ? QString() : answer.readString();
    }

    // Joins the groups in the order they were dealt. This gives one hand because just the player's
    // own groups bring cards along; the others have a count.
    Cards hand() const
    {
        Cards hand;
        for (const CardGroup &group : board)
            hand << group.cards;
        return hand;
    }

    qint64 chips() const
    {
        qint64 sum = 0;
        for (const GameTable::Seat &seat : table->seats())
            sum += seat.account->chips;
        return sum;
    }

    PracticeServer practice{QStringLiteral(BUILD_FOLDER "/practice")};
    GameTable *table = nullptr;
    std::optional<Peer> demo;
    QList<CardGroup> board;
    Turn turn;
    QList<int> ready;
    QMap<int, Cards> shown;
    QMap<int, QString> specials; // hands that won at once
    QMap<int, int> sums; // of the showdown, by slot
    QMap<int, std::array<QString, 3>> names;
    QList<MatchResult> results;
};

} // namespace

TEST_F(MauBinhServerTest, APlayerLaysHisRowsAndSeesTheShowdownBeforeTheResults)
{
    // The seconds are the time from the points of the showdown to the results, which grows with
    // the number of players.
    for (const auto &[seats, seconds] : {std::pair{4, 12.5}, {3, 10.5}, {2, 9.0}}) {
        SCOPED_TRACE(seats);
        beginMatch(seats);
        EXPECT_EQ(turn.length, 120);
        ASSERT_EQ(board.size(), 3 * seats);
        for (const CardGroup &group : board)
            EXPECT_EQ(group.count, group.kind == 3 ? 3 : 5);

        const Rows rows = MauBinh::arrange(hand());
        EXPECT_FALSE(submit({}).isEmpty());
        EXPECT_FALSE(submit({rows[0], rows[1]}).isEmpty());
        EXPECT_FALSE(submit({rows[0], rows[0], rows[2]}).isEmpty());
        // Swapping the two rows of five leaves cards and sizes correct, so their order is the one
        // thing to object to.
        EXPECT_EQ(submit({rows[1], rows[0], rows[2]}), u"Bài lủng. Vui lòng xếp lại bài"_s);
        EXPECT_EQ(submit({rows[0], rows[1], rows[2]}), QString());
        EXPECT_FALSE(submit({rows[0], rows[1], rows[2]}).isEmpty());

        const qint64 before = chips();
        const qint64 own = table->seats()[0].account->chips;
        ASSERT_TRUE(runUntil([&] { return turn.length == 0; }));
        EXPECT_EQ(ready.size(), seats);
        ASSERT_TRUE(runUntil([&] { return !sums.isEmpty(); }));
        EXPECT_EQ(shown.size(), seats);
        EXPECT_EQ(shown[0], rows[0] + rows[1] + rows[2]);
        EXPECT_EQ(names[0][0], MauBinh::nameOf(MauBinh::strengthOf(rows[0])));

        // runUntil may notice the showdown up to one step of 0.5 seconds late. Stopping 0.6
        // seconds early therefore still lies before the results, and the remaining 0.6 surely
        // reaches them.
        practice.timetable.advance(seconds - 0.6);
        follow();
        EXPECT_TRUE(results.isEmpty());
        EXPECT_EQ(table->seats()[0].account->chips, own);
        practice.timetable.advance(0.6);
        follow();
        ASSERT_EQ(results.size(), seats);
        for (const MatchResult &result : results) {
            EXPECT_EQ(result.amount, sums[result.slot] * qint64(table->setup.bet));
            // Players with equal best sums share the first place.
            EXPECT_EQ(result.place == 1, sums[result.slot] == std::ranges::max(sums));
        }
        // The chips only change hands, so the table's total stays the same.
        EXPECT_EQ(chips(), before);
    }
}

TEST_F(MauBinhServerTest, WhoLosesHisConnectionFindsHisCardsAndTheClockAgain)
{
    beginMatch(2);
    // Plays on until the cards as dealt are foul, since the end of this test needs such a hand.
    while (MauBinh::strengthsOf(MauBinh::rowsOf(hand()))[0] != MauBinh::Foul) {
        // The old turn would still satisfy the condition and end the wait at once.
        turn = {};
        ASSERT_TRUE(runUntil([&] { return turn.slot == -1 && turn.length > 0; }));
    }
    practice.timetable.advance(50);
    follow();
    leave();
    demo.emplace(practice, u"demo"_s);
    demo->enter(*table);
    demo->send(OutMessage("GET_TABLE_DATA_EX").writeAscii({}));
    InMessage answer = demo->receive("GET_TABLE_DATA_EX");
    EXPECT_EQ(answer.readByte(), 0);
    const TableData data = readTableData(answer);
    EXPECT_EQ(data.turn.slot, -1);
    // 50 of the 120 seconds have passed; leaving and coming back took none of the server's time.
    EXPECT_EQ(data.turn.length, 70);
    // Must be kept before the board is replaced by the one from the answer.
    const Cards dealt = hand();
    board = readBoard(answer);
    EXPECT_TRUE(answer.isOk() && answer.atEnd());
    EXPECT_EQ(hand(), dealt);

    // He sleeps, and his cards count as they were dealt.
    practice.timetable.advance(69);
    follow();
    // 119 seconds have passed: the opponent is done and the player isn't. Two more seconds take
    // the clock past its end.
    EXPECT_TRUE(ready.contains(1) && !ready.contains(0));
    practice.timetable.advance(2);
    follow();
    EXPECT_EQ(shown[0], dealt);
    EXPECT_EQ(names[0][2], u"Binh lủng"_s);
    // A foul hand loses all three rows, which counts double: 2 * -3.
    EXPECT_EQ(sums[0], -6);
}

TEST_F(MauBinhServerTest, TheServerArrangesForWhoStaysAway)
{
    beginMatch(4);
    leave();
    demo.emplace(practice, u"lan"_s);
    demo->enter(*table);
    // Another player watches the showdown, as nobody is connected for seat 0 any more.
    ASSERT_TRUE(runUntil([&] { return !sums.isEmpty(); }));
    EXPECT_EQ(shown.size(), 4);
    EXPECT_NE(names[0][2], u"Binh lủng"_s);
}

TEST_F(MauBinhServerTest, ASpecialHandEndsTheMatchAtOnce)
{
    beginMatch(4);
    // Called at every step, this lays the rows once in each match: once slot 0 is reported as done
    // it waits, because a second submission would be refused.
    const auto playOn = [&] {
        if (turn.slot == -1 && turn.length > 0 && !ready.contains(0)) {
            const Rows rows = MauBinh::arrange(hand());
            EXPECT_EQ(submit({rows[0], rows[1], rows[2]}), QString());
        }
        return !specials.isEmpty();
    };
    ASSERT_TRUE(runUntil(playOn, 4));
    EXPECT_EQ(shown.size(), 4);
    // Nobody was asked to lay rows in this match, and for the same reason no points of a showdown
    // follow.
    EXPECT_TRUE(ready.isEmpty());
    ASSERT_TRUE(runUntil([&] { return !results.isEmpty(); }));
    EXPECT_TRUE(sums.isEmpty());
    for (const MatchResult &result : results)
        EXPECT_EQ(result.amount > 0, specials.contains(result.slot));
}
