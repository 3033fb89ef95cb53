/*
 * Tests when a player who has registered to leave a table really goes: not during the match, not
 * before he has read the results, and not twice. The scripted server plays matches, countdowns and
 * seats that empty, and counts in leaves how often he asks to go. Many tests check the count
 * shortly after the end, when it must still be 0, and again later, when it must be 1. Others let
 * messages cross, so that an answer describes a state that is already past, or break the line
 * after a match and check that no lost match is remembered.
 */
#include "core/lost_match.h"
#include "tests/pot_table.h"

using namespace Qt::StringLiterals;

// A server that empties seats while a match is on, and deals it to its end.
struct LeavingCase {
    bool hasPot;
    bool isOwnSeat;
    bool isOver;

    // GoogleTest finds this function by its argument and prints the case in words when a test
    // fails, for example "a pot, his own seat, after the end".
    friend void PrintTo(const LeavingCase &test, std::ostream *out)
    {
        *out << (test.hasPot ? "a pot, " : "cards, ") << (test.isOwnSeat ? "his own seat" : "the other's")
             << (test.isOver ? ", after the end" : ", before the end");
    }
};

struct LeavingTest : PotPushes, testing::WithParamInterface<LeavingCase> {
    LeavingTest() : PotPushes(u"xito"_s, u"XiTo"_s, u"callTurn"_s)
    {
        // The base class is always built for a table with a pot. For the plain card table these
        // three are replaced before a test opens it, and writeBoard() below has to make the same
        // choice.
        if (!GetParam().hasPot) {
            gameCode = u"1"_s;
            scene = u"TLMN"_s;
            turnState = u"turn"_s;
        }
        players = {{0, u"lan"_s, 100'000}, {2, u"demo"_s, 100'000}};
    }
    void writeBoard(OutMessage &board) const override
    {
        if (GetParam().hasPot)
            PotPushes::writeBoard(board);
        else
            ScriptedTable::writeBoard(board);
    }
};

TEST_P(LeavingTest, WhoHasRegisteredSeesHisMatchToItsEnd)
{
    // The slot is read before mySlot becomes -1. The player is also removed from the list, so that
    // table data sent later agree with the empty seat.
    const auto empty = [this] {
        const int slot = GetParam().isOwnSeat ? mySlot : 0;
        players.removeIf([=](const Player &player) { return player.slot == slot; });
        mySlot = GetParam().isOwnSeat ? -1 : mySlot;
        sitDown(slot, {});
    };
    open(500);
    startMatch();
    run(2);
    clickIcon(u"back"_s);
    ASSERT_TRUE(table()->leaving()->isRegistered());
    if (!GetParam().isOver) {
        isPlaying = true;
        empty();
        run(3);
        EXPECT_EQ(leaves, 0) << "he can still win it";
    }
    isPlaying = false;
    endMatch({{2, {1, 3000}}, {0, {4, -3000}}});
    if (GetParam().isOver)
        empty();
    run(0.9);
    EXPECT_EQ(leaves, 0);
    // The two kinds of table write the same sum in different ways.
    EXPECT_TRUE(label(u"+3,000"_s) || label(u"+3 K"_s)) << "he reads it";
    // He has to go between 0.9 and 2.4 seconds after the end.
    run(1.5);
    EXPECT_EQ(leaves, 1);
}

// Seven of the eight combinations; a pot with the other's seat emptied after the end is not among
// them.
INSTANTIATE_TEST_SUITE_P(Tables, LeavingTest,
                         testing::Values(LeavingCase{false, false, false}, LeavingCase{false, false, true},
                                         LeavingCase{false, true, false}, LeavingCase{false, true, true},
                                         LeavingCase{true, false, false}, LeavingCase{true, true, false},
                                         LeavingCase{true, true, true}));

struct CalledOffTest : ScriptedTable {
    void win() { endMatch({{2, {1, 3000}}, {0, {4, -3000}}}); }
    void endWhileAsked()
    {
        hasEnded = false;
        practice.on("GET_TABLE_DATA_EX", [this](Session &session, InMessage &) {
            // The data are written down before the match ends, so the answer that follows GAMEOVER
            // is older than it. Only the first question ends the match; later ones just get the
            // present state.
            const OutMessage data = tableData();
            isPlaying = false;
            if (!std::exchange(hasEnded, true))
                session.push(OutMessage("GAMEOVER").writeByte(1).writeByte(2).writeByte(1).writeLong(3000));
            session.answer(data);
        });
    }
    bool hasEnded = false;
};

// From a second before its time on, the end of the countdown is the beginning of the match.
TEST_F(CalledOffTest, WhoHasRegisteredGoesUnlessTheMatchBegins)
{
    open();
    // The case that begins comes first, because the other one ends the test. After 4.5 of 5
    // seconds a countdown set to 0 means the start, so he stays; after 2 it means that the match
    // is called off, so he goes.
    for (const bool begins : {true, false}) {
        leaves = 0;
        setTurn(-2, 5);
        run(begins ? 4.5 : 2);
        setTurn(-2, 0);
        table()->registerQuit();
        run(0.5);
        EXPECT_EQ(leaves, begins ? 0 : 1);
        if (!begins)
            return;
        startMatch();
        run(3);
        EXPECT_EQ(leaves, 0);
        win();
        run(3);
        EXPECT_EQ(leaves, 1);
        ASSERT_TRUE(waitFor(u"Đóng"_s)); // this server has no list to go back to
        click(u"Đóng"_s);
        open();
    }
}

// The match begins before the answer to his first question, which still tells of its countdown.
TEST_F(CalledOffTest, OlderDataNeitherLeadHimOutNorCutTheEndShort)
{
    int questions = 0;
    turnSlot = -2;
    turnSeconds = 10; // 5 have passed
    practice.on("GET_TABLE_DATA_EX", [&](Session &session, InMessage &) {
        // The copy is made before the match starts, so the first answer still shows the countdown
        // although the start was pushed ahead of it.
        const OutMessage data = tableData();
        if (questions++ == 0) {
            session.push(start());
            isPlaying = true;
            turnSlot = -1;
        }
        session.answer(data);
    });
    goToTable();
    table()->registerQuit(); // he has no Gold left
    run(7);
    // One answer was out of date, so a second question has to follow, and that one is told of the
    // match.
    EXPECT_EQ(questions, 2);
    EXPECT_EQ(leaves, 0);
    win();
    run(0.9);
    EXPECT_EQ(leaves, 0) << "he reads it";
    run(2);
    EXPECT_EQ(leaves, 1);
}

// The match ends before an answer that still tells of it.
TEST_F(CalledOffTest, OlderDataWipeNoResultsAway)
{
    open();
    startMatch();
    // Without this the data would show no match, and there would be nothing outdated in the
    // answer.
    isPlaying = true;
    endWhileAsked();
    table()->getTableDataEx();
    // The results have to outlast 4 seconds and be gone after 6.
    run(4);
    EXPECT_TRUE(label(u"+3,000"_s));
    run(2);
    EXPECT_FALSE(label(u"+3,000"_s));
    EXPECT_FALSE(table()->isPlaying);
}

TEST_F(CalledOffTest, TableThatLoadsWhileAMatchEndsIsShownAtOnce)
{
    for (const bool isOlder : {false, true}) {
        isPlaying = isOlder;
        // Called in both rounds, because it also sets hasEnded back. In the first round the data
        // show no match, in the second they still show the one that has just ended.
        endWhileAsked();
        goToTable();
        run(1);
        EXPECT_TRUE(label(u"lan"_s));
        EXPECT_FALSE(table()->isPlaying) << isOlder;
    }
}

TEST_F(CalledOffTest, WhoIsRefusedBeforeTheNextMatchIsToldSoOnce)
{
    int requests = 0;
    practice.on("ENTER_PARENT_PLACE", [&](Session &session, InMessage &) {
        ++requests;
        session.refuse("ENTER_PARENT_PLACE", u"Chưa rời bàn được"_s);
    });
    open();
    startMatch();
    run(2);
    table()->registerQuit();
    win();
    // The results and the new countdown both give him a reason to go. The 4 seconds cover both,
    // and he may ask just once.
    setTurn(-2, 2);
    run(4);
    EXPECT_EQ(requests, 1);
}

TEST_F(CalledOffTest, WhoHasRegisteredGoesBeforeTheNextMatchIfNoEndIsTold)
{
    open();
    startMatch();
    run(2);
    table()->registerQuit();
    run(2);
    EXPECT_EQ(leaves, 0);
    // No GAMEOVER comes here, so the countdown is the sign that the match is over. He must be gone
    // by 4.5 seconds, before the next one begins.
    setTurn(-2, 5);
    run(4.5);
    EXPECT_EQ(leaves, 1);
}

TEST_F(CalledOffTest, ResultsThatStayOpenAreReadByWhoHasLostHisSeat)
{
    scene = u"TLMNFirst"_s;
    open();
    startMatch();
    run(2);
    table()->registerQuit();
    win();
    run(0.5);
    // His seat is emptied half a second after the end. Half a second later he must still be there
    // to read.
    sitDown(mySlot, {});
    run(0.5);
    EXPECT_TRUE(label(u"+3000"_s));
    EXPECT_EQ(leaves, 0);
    run(5);
    EXPECT_EQ(leaves, 1);
}

TEST_F(CalledOffTest, WhoIsRegisteredAfterTheEndReadsItToo)
{
    open();
    startMatch();
    run(2);
    win();
    run(0.5);
    table()->registerQuit(); // he has no Gold left
    // That makes 1.7 seconds since the end, and he still reads; at 2.7 he has gone.
    run(1.2);
    EXPECT_EQ(leaves, 0);
    run(1);
    EXPECT_EQ(leaves, 1);
}

TEST_F(CalledOffTest, WhoIsPutOutAfterAMatchIsOfferedNoWayBackWhenTheLineBreaks)
{
    open();
    startMatch();
    run(2);
    win();
    push(OutMessage("KICK_PLAYER").writeByte(2).writeString(u"Bạn không đủ Gold"_s));
    practice.dropEverybody();
    ASSERT_TRUE(waitFor(u"Đăng nhập lại"_s));
    ASSERT_TRUE(table()) << "he still reads the results";
    click(u"Đăng nhập lại"_s);
    run(1);
    EXPECT_FALSE(lostMatch);
}

// The next match is announced before the server lets him go.
TEST_F(CalledOffTest, WhoLeavesJustAfterAMatchIsOfferedNoWayBack)
{
    practice.on("ENTER_PARENT_PLACE", [this](Session &session, InMessage &) {
        ++leaves;
        // Pushed before the answer, so the countdown reaches him while he is still waiting to be
        // let go.
        session.push(OutMessage("SET_TURN").writeByte(-2).writeShort(5).writeShort(0));
        session.answer(Session::answerTo("ENTER_PARENT_PLACE"));
    });
    gameCode = u"chan"_s;
    scene = u"Chan"_s;
    open();
    startMatch();
    run(2);
    win();
    clickIcon(u"back"_s);
    run(0.5);
    EXPECT_EQ(leaves, 1);
    EXPECT_FALSE(lostMatch);
}

TEST_F(CalledOffTest, ClockRestsWhileWhoHasRegisteredWaitsForTheEnd)
{
    open();
    startMatch();
    run(4);
    for (const bool isRegistered : {false, true}) {
        table()->leaving()->setRegistered(isRegistered);
        // The change takes effect with the next frame. An idle time above zero is what counts as a
        // clock at rest.
        frame();
        EXPECT_GT(Routines::instance().idleFor(), 0) << isRegistered;
    }
}
