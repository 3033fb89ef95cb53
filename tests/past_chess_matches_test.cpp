/*
 * Has two players finish matches on the practice server, or lets a handler serve a made-up list,
 * then opens the list of past matches and turns its pages. play() uses two Peers to leave a
 * finished match behind; serveSeven() answers LIST_MATCH itself and notes in asked which days and
 * place were wanted. open() logs in and goes from the waiting room to the list, so matches and
 * handlers have to be in place before it.
 */
#include "core/global_state.h"
#include "engine/scenes.h"
#include "lobby/tables/table_places.h"
#include "tests/client.h"
#include "tests/peer.h"

using namespace Qt::StringLiterals;

namespace {

struct PastChessMatchesTest : ClientTest {
    PastChessMatchesTest()
    {
        practice.timetable.runByHand();
        const QUrl standIn = QUrl::fromLocalFile(TESTS_FOLDER "/TableStandIn.qml"_L1);
        SceneName(u"ChessReplayScene"_s, standIn.toString());
    }

    // Demo gives up as soon as it has begun.
    void play(const QString &game)
    {
        const GameTable &table = practice.tables.open(game, 2);
        Peer demo(practice, u"demo"_s);
        Peer lan(practice, u"lan"_s);
        demo.enter(table);
        lan.enter(table);
        demo.send(OutMessage("START_MATCH"));
        // Moves the server's clock in steps of half a second, 200 at the most, so it gives up
        // after 100 seconds of play. Messages read on the way are used up, whether wanted or not.
        const auto waitForNews = [&](Command wanted) {
            bool came = false;
            for (int i = 0; i < 200 && !came; ++i) {
                practice.timetable.advance(0.5);
                demo.receiveAll([&](Command command, const InMessage &) {
                    came = came || command == wanted;
                });
            }
            return came;
        };
        ASSERT_TRUE(waitForNews("SET_TURN"));
        demo.send(OutMessage("SURRENDER"));
        ASSERT_TRUE(waitForNews("GAMEOVER"));
    }
    // Five of them to a page; the first lasted a second, the next one two.
    void serveSeven()
    {
        practice.on("LIST_MATCH", [this](Session &session, InMessage &request) {
            constexpr int Matches = 7;
            // Values are read in the order in which the client writes them, so the ones not needed
            // have to be read as well.
            request.readLong();
            const QString game = request.readAscii();
            QString days = request.readAscii();
            days += u'-' + request.readAscii();
            request.readAscii();
            const int place = request.readShort();
            asked << u"%1 %2"_s.arg(days).arg(place);
            // A positive place counts from the first match, a negative one from the last: -1 gives
            // the last page, which begins at 6, and -6 the one before it, which begins at 1.
            // Anything else, such as -11, becomes 8, beyond the last match.
            const int first = place > 0 ? place : place == -1 ? 6 : place == -6 ? 1 : Matches + 1;
            // From 1 there are 7 left, cut to 5; from 6 there are 2; from 11 it would be -3,
            // raised to 0. A request for one game gets none.
            const int count = game.isEmpty() ? std::clamp(Matches + 1 - first, 0, 5) : 0;
            OutMessage answer = Session::answerTo("LIST_MATCH").writeByte(count);
            for (int id = first; id < first + count; ++id) {
                // Match 5 lasts 5999 milliseconds and has to be shown as 5s, so the label of a row
                // tells its id.
                answer.writeLong(id).writeAscii(u"chess"_s).writeLong(0).writeInt(1000 * id + 999);
                answer.writeByte(2).writeLong(id).writeShort(id).writeAscii(u"lan"_s);
                answer.writeLong(GlobalState::playerId).writeShort(0).writeAscii(u"demo"_s);
            }
            session.answer(answer);
        });
    }
    void open()
    {
        logIn();
        GlobalState::gameCode = u"chess"_s;
        TablePlaces::origin = Origin::Lobby;
        Scenes::instance().load(u"WaitChessScene"_s);
        ASSERT_TRUE(waitFor(u"Tập Sự"_s));
        clickIcon(u"history"_s);
        ASSERT_TRUE(isAt(u"ReviewMatchScene"_s));
    }
    bool isAt(const QString &scene)
    {
        return waitFor([&] { return Scenes::instance().current() == scene; });
    }

    QStringList asked;
};

// Bases are built from left to right, so FarLine is there before the client test is set up.
struct FarPastChessMatchesTest : FarLine, PastChessMatchesTest {};

TEST_F(PastChessMatchesTest, AMatchIsFoundAndOpened)
{
    // Played first, this match gets the number 1 that is expected below.
    play(u"xiangqi"_s);
    play(u"chess"_s);
    open();
    ASSERT_TRUE(waitFor(u"lan"_s));
    run(0.3);
    picture(u"past_chess_matches"_s);
    click(u"Cờ Úp"_s);
    ASSERT_TRUE(waitFor(u"Không có ván nào"_s));
    picture(u"past_chess_matches_none"_s);
    EXPECT_FALSE(label(u"Xem lại"_s));
    click(u"Cờ Tướng"_s);
    ASSERT_TRUE(waitFor(u"Xem lại"_s));
    click(u"Xem lại"_s);
    ASSERT_TRUE(isAt(u"ChessReplayScene"_s));
    EXPECT_EQ(GlobalState::reviewGameCode, u"xiangqi"_s);
    EXPECT_EQ(GlobalState::reviewMatchId, 1);

    Scenes::instance().load(u"ReviewMatchScene"_s);
    ASSERT_TRUE(waitFor(u"Xem lại"_s));
    clickIcon(u"back"_s);
    ASSERT_TRUE(waitFor(u"Tập Sự"_s)) << "he is still in the room";
    EXPECT_EQ(session().place, (QStringList{u"Lobby"_s, u"chess"_s, u"0"_s}));
}

TEST_F(PastChessMatchesTest, PagesEndWhereTheMatchesDo)
{
    // The zone lies 17 hours behind UTC and Vietnam 7 ahead of it, which makes a full day.
    qputenv("TZ", "WEST17"); // there it is always a day earlier than in Vietnam
    serveSeven();
    open();
    ASSERT_TRUE(waitFor(u"5s"_s));
    EXPECT_TRUE(label(u"lan"_s) && !label(u"demo"_s));
    const QDate today = QDate::currentDate();
    // The search runs up to tomorrow by the device's clock, which is today in Vietnam.
    const QString days =
        today.addDays(-7).toString(u"dd/MM/yyyy"_s) + u'-' + today.addDays(1).toString(u"dd/MM/yyyy"_s);
    EXPECT_EQ(asked, QStringList{days + u" 1"_s});

    // Beyond either end the page number and the rows have to stay as they were.
    const struct { QString button, page, row; bool isIcon; } steps[] = {
        {u"arrow_right"_s, u"Trang 2"_s, u"7s"_s, true},
        {u"arrow_right"_s, u"Trang 2"_s, u"7s"_s, true}, // beyond the last one
        {u"arrow_left"_s, u"Trang 1"_s, u"1s"_s, true},
        {u"Cuối"_s, u"Trang Cuối"_s, u"6s"_s, false},
        {u"arrow_left"_s, u"Trang Cuối - 1"_s, u"5s"_s, true},
        {u"arrow_left"_s, u"Trang Cuối - 1"_s, u"5s"_s, true}, // before the first one
        {u"arrow_right"_s, u"Trang Cuối"_s, u"6s"_s, true},
        {u"Đầu"_s, u"Trang 1"_s, u"1s"_s, false},
    };
    for (const auto &[button, page, row, isIcon] : steps) {
        if (isIcon)
            clickIcon(button);
        else
            click(button);
        run(0.3);
        EXPECT_TRUE(waitFor(page)) << page.toStdString();
        EXPECT_TRUE(label(row)) << row.toStdString();
    }
    click(u"Cờ Tướng"_s);
    ASSERT_TRUE(waitFor(u"Không có ván nào"_s));
    EXPECT_TRUE(label(u"Trang 1"_s));
    const qsizetype before = asked.size();
    // An empty first page has no next one, so this must not even send a request.
    clickIcon(u"arrow_right"_s);
    run(0.3);
    EXPECT_EQ(asked.size(), before);
}

TEST_F(FarPastChessMatchesTest, NumberGoesAlongAndReturnsToTheRowsThatStay)
{
    serveSeven();
    open();
    ASSERT_TRUE(waitFor(u"5s"_s));
    moveAway(1.5);
    // The number runs on at once to 1 + 3 = 4, while the rows of page 1 stay until others can
    // replace them.
    for (int taps = 0; taps < 3; ++taps)
        clickIcon(u"arrow_right"_s);
    run(0.1);
    EXPECT_TRUE(label(u"Trang 4"_s));
    EXPECT_TRUE(label(u"5s"_s));
    picture(u"past_chess_matches_turning"_s);
    ASSERT_TRUE(waitFor(u"Trang 1"_s)) << "there is no fourth one";
    // The three are page 1 on opening, page 2 and page 4.
    EXPECT_EQ(asked.size(), 3) << "the third wasn't asked for";
    clickIcon(u"arrow_right"_s);
    EXPECT_TRUE(waitFor(u"7s"_s)) << "but there is a second one";
    EXPECT_TRUE(label(u"Trang 2"_s));
}

} // namespace
