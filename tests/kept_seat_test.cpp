/*
 * Tests that a player who has sat down at a chess table and then looks at past matches is led back
 * to the board when his own match starts. The setup seats him opposite Lan, who then starts the
 * match from outside, and the return counts as done when the toast has been seen and he has a seat
 * in the match. The tests vary what comes between: another scene, a repeated message, a late or
 * refused answer, a surrender or a restart.
 */
#include "shell/shell.h"
#include "tests/chess_client.h"

using namespace Qt::StringLiterals;

namespace {

// He has come to watch and sits opposite Lan now, who starts the match.
struct KeptSeatTest : ChessTableTest {
    void SetUp() override
    {
        GameTable &table = practice.tables.open(u"xiangqi"_s, 1);
        lan = std::make_unique<ChessGuest>(practice, u"lan"_s, table);
        enter(table, 0);
        EXPECT_TRUE(label(u"Mời đối thủ"_s)) << "who watches can ask others, too";
        click(u"Ngồi vào bàn"_s);
        ASSERT_TRUE(waitFor(u"Bạn đã ngồi vào bàn"_s));
        live(0.5);
    }
    void lookAtPastMatches()
    {
        click(u"Ván đã chơi"_s);
        ASSERT_TRUE(waitFor([] { return Scenes::instance().current() == u"ReviewMatchScene"_s; }));
        live(0.3);
    }
    // The news of it has come, and waits for the next frame.
    void start()
    {
        EXPECT_EQ(lan->move(OutMessage("START_MATCH")), QString());
        lan->follow();
    }
    void isBroughtBack()
    {
        ASSERT_TRUE(waitFor(u"Ván cờ của bạn đã bắt đầu"_s));
        EXPECT_TRUE(live(5, [&] { return chess()->hasSeatInMatch(); }));
    }
};

} // namespace

TEST_F(KeptSeatTest, AMatchBringsBackWhoLooksAtPastOnes)
{
    lookAtPastMatches();
    ASSERT_NO_FATAL_FAILURE(watchAgain({u"e2e4"_s}));
    start();
    isBroughtBack();
}

TEST_F(KeptSeatTest, AMatchThatBeginsAsHeTurnsToPastOnesBringsHimBack)
{
    // The place of the button is found before the match starts, so that the tap can follow the
    // news at once without a search for the label.
    const QPointF pastMatches = centre(label(u"Ván đã chơi"_s));
    start();
    click(pastMatches);
    isBroughtBack();
}

TEST_F(KeptSeatTest, WhoTapsAnOldMatchJustAsHisOwnBeginsIsBroughtBack)
{
    lookAtPastMatches();
    start();
    // A pending toast shows that the news has been taken in. The replay is asked for after that,
    // so it competes with the way back and must lose.
    ASSERT_TRUE(waitFor([] { return !GlobalState::pendingToast.isEmpty(); }));
    Scenes::instance().load(u"ChessReplayScene"_s); // by a tap before the next frame
    isBroughtBack();
}

TEST_F(KeptSeatTest, TheMatchOfOthersBringsNobodyBack)
{
    chess()->changeClientMode(0);
    ASSERT_TRUE(live(5, [this] { return !chess()->isSeated(); }));
    // With his seat given up, somebody else plays Lan. The guest has a name so that it lives until
    // the test ends, not just for one statement.
    const ChessGuest minh(practice, u"minh"_s, *m_place);
    start();
    ASSERT_TRUE(live(5, [this] { return chess()->isPlaying; }));
    live(1);
    lookAtPastMatches();
    live(1);
    EXPECT_EQ(Scenes::instance().current(), u"ReviewMatchScene"_s);
}

TEST_F(KeptSeatTest, AStartThatIsToldTwiceBringsHimBackOnce)
{
    lookAtPastMatches();
    int loaded = 0;
    // Connected after the review scene has loaded, so that its load isn't counted. The pushed
    // message and Lan's own start must together cause one load.
    QObject::connect(&Scenes::instance(), &Scenes::loaded, &window, [&] { ++loaded; });
    OutMessage again("START_MATCH");
    game().writeBoard(again.writeByte(0), 1);
    session().push(again);
    start();
    isBroughtBack();
    live(1);
    EXPECT_EQ(loaded, 1);
}

TEST_F(KeptSeatTest, WhoLosesTheConnectionOnTheWayToHisMatchIsLedThere)
{
    lookAtPastMatches();
    // The late answer leaves a while in which the table exists without its data, and the
    // connection is renewed in that while.
    practice.answerLate("GET_TABLE_DATA_EX", 1000);
    start();
    ASSERT_TRUE(waitFor([this] { return chess(); }));
    comeBack();
    EXPECT_TRUE(live(5, [this] { return chess()->hasSeatInMatch(); }));
}

TEST_F(KeptSeatTest, WhoComesBackTooLateIsToldThatHisMatchIsOver)
{
    lookAtPastMatches();
    start();
    EXPECT_EQ(lan->move(OutMessage("SURRENDER")), QString());
    EXPECT_TRUE(waitFor(u"Ván của bạn đã kết thúc"_s));
}

TEST_F(KeptSeatTest, WithoutNewsOfHisBoardHeLooksOnAndFindsBack)
{
    for (const bool isRefused : {true, false}) {
        if (isRefused)
            practice.refuseNext("GET_TABLE_DATA_EX", u"NotInRoom"_s);
        else
            practice.answerLate("GET_TABLE_DATA_EX", 1000);
        lookAtPastMatches();
        live(1);
        EXPECT_FALSE(label(u"Đóng"_s)) << "he hasn't asked";
        clickIcon(u"back"_s);
        // There is no table while the scenes change, so chess() is checked before it is asked for
        // the seat.
        ASSERT_TRUE(live(10, [this] { return chess() && chess()->isSeated(); }));
        live(0.5);
    }
}

TEST_F(KeptSeatTest, WhoHasJustLeftTheGameIsNotBroughtBack)
{
    lookAtPastMatches();
    start();
    Shell::instance()->restart();
    live(1);
    EXPECT_EQ(Scenes::instance().current(), u"Lobby"_s);
}
