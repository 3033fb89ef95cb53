/*
 * Tests what becomes of a tap that comes after the player's time has run out, on a line so slow
 * that news of the next turn may already be on its way. Such a tap is held back until the news
 * must have arrived, then sent if the turn is still his, or answered with a message that he was
 * too late. The fixture counts the passes that reach the server, so a pass shows up 1.5 seconds
 * after it was sent.
 */
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

// Three seconds there and back. A turn of five leaves him two.
struct LateMovesTest : FarLine, ScriptedTable {
    LateMovesTest()
    {
        practice.on("PASS_TURN", [this](Session &session, InMessage &) {
            ++passes;
            session.answer(Session::answerTo("PASS_TURN"));
        });
        moveAway(1.5);
        awaitPings();
        open();
        startMatch();
    }

    // Another player gets the turn first, so that the player's own is a new one and not the last
    // one told again.
    void beginTurn()
    {
        setTurn(0, 20);
        setTurn(mySlot, 5);
        passes = 0;
    }
    // A failed assertion in here ends just this helper, so the tests wrap the call to stop as
    // well.
    void tapWhenOver(double seconds)
    {
        ASSERT_TRUE(waitFor([&] { return table()->seats()->own()->secondsOver() >= seconds; }));
        click(u"Bỏ lượt"_s);
    }
    void tell(int slot, int seconds, int elapsed = 0)
    {
        session().push(OutMessage("SET_TURN").writeByte(slot).writeShort(seconds).writeShort(elapsed));
    }

    int passes = 0;
    const QString tooLate = u"Không kịp, đã hết giờ"_s;
};

TEST_F(LateMovesTest, ATapAfterHisTimeIsForNoOtherTurn)
{
    const auto askForData = [this](int slot) {
        isPlaying = true;
        turnSlot = slot;
        turnSeconds = 5;
        table()->getTableDataEx();
    };
    const struct {
        const char *what;
        std::function<void()> news; // on their way when he taps
        bool isSent;
    } cases[] = {
        {"the server is patient", [] {}, true},
        {"his turn is told again", [this] { tell(mySlot, 5, 5); }, true},
        {"table data know nothing new", [=, this] { askForData(mySlot); }, true},
        {"table data show another's turn", [=] { askForData(0); }, false},
        {"somebody else has the turn", [this] { tell(0, 20); }, false},
        {"he has the next one too", [this] { tell(mySlot, 20); }, false},
        {"the match is over", [this] {
            session().push(OutMessage("GAMEOVER").writeByte(1).writeByte(0).writeByte(1).writeLong(500));
        }, false},
    };
    // News sent as the time runs out arrives 1.5 seconds later, 0.9 after the tap at 0.6. Table
    // data need the way there too and come 2.4 after it, so all is known after 2.6. A pass sent at
    // the tap would have been counted by then; one that was held is counted by 2.6 + 2.2 = 4.8.
    for (const auto &[what, news, isSent] : cases) {
        beginTurn();
        ASSERT_TRUE(waitFor([&] { return table()->seats()->own()->secondsOver() > 0; }));
        news();
        ASSERT_NO_FATAL_FAILURE(tapWhenOver(0.6));
        run(2.6);
        EXPECT_EQ(bool(label(tooLate)), !isSent) << what;
        EXPECT_EQ(passes, 0) << what;
        run(2.2);
        EXPECT_EQ(passes, isSent) << what;
    }
}

TEST_F(LateMovesTest, HalfASecondIsInTimeAndARefusalFreesHim)
{
    beginTurn();
    ASSERT_NO_FATAL_FAILURE(tapWhenOver(0.3));
    // The way takes 1.5 seconds, so a pass counted within 1.7 can't have been held.
    run(1.7);
    EXPECT_EQ(passes, 1);

    isPlaying = true; // whole seconds that have been rounded down: it may last one more
    turnSlot = mySlot;
    turnSeconds = 12;
    table()->getTableDataEx();
    run(3.2);
    // 1.3 seconds over would be late after a told turn, but here the half second and the one lost
    // by rounding make 1.5.
    ASSERT_NO_FATAL_FAILURE(tapWhenOver(1.3));
    run(1.7);
    EXPECT_EQ(passes, 2);

    const QString refusal = u"Bạn không được bỏ lượt"_s;
    beginTurn();
    practice.refuseNext("PASS_TURN", refusal);
    ASSERT_NO_FATAL_FAILURE(tapWhenOver(0.6));
    ASSERT_TRUE(waitFor(refusal));
    EXPECT_FALSE(table()->property("moving").toBool());
    run(0.5);
    click(u"Bỏ lượt"_s); // its end should have been told long ago
    run(1.7);
    // The refused pass isn't in the count; this is the second one, sent without delay.
    EXPECT_EQ(passes, 1);
}

TEST_F(LateMovesTest, WhatWaitsGoesWithItsTable)
{
    beginTurn();
    ASSERT_NO_FATAL_FAILURE(tapWhenOver(0.6));
    session().push(OutMessage("KICK_PLAYER").writeByte(2).writeString(u"Bàn đã đóng"_s));
    // Longer than the 4.8 seconds after which a held pass would have been counted.
    run(6);
    EXPECT_FALSE(table());
    EXPECT_EQ(passes, 0);
}

TEST_F(LateMovesTest, WhatWaitsGoesWithTheConnection)
{
    beginTurn();
    ASSERT_NO_FATAL_FAILURE(tapWhenOver(0.6));
    practice.dropEverybody();
    ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
    run(3);
    EXPECT_FALSE(label(tooLate));
    EXPECT_EQ(passes, 0);
}
