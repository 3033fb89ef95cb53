/*
 * Opens the list of the best players from the lobby and checks it against what the practice server
 * knows or is told to answer. A list belongs to a game and a measure, and each choice of either
 * asks the server anew. Most of the trouble lies in timing, so answers are delayed, refused or cut
 * off while the player goes on tapping, and afterwards the lobby must be usable again.
 */
#include "lobby/players/top_players.h"

#include "engine/scenes.h"
#include "net/server_connection.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

namespace {

struct TopPlayersTest : ClientTest {
    static constexpr Command List{"UTIL.TOP_GAME_PLAYER"};

    void enter()
    {
        logIn();
        run(1);
    }
    void open()
    {
        clickIcon(u"trophy"_s);
        run(1);
    }
    void close()
    {
        clickIcon(u"close"_s);
        run(1);
    }
    // It isn't enough that the label exists: it must be enabled and not pushed out to the left, or
    // the lobby couldn't be tapped.
    bool isInLobby() const
    {
        const QQuickItem *games = label(u"Tiến Lên"_s);
        return games && games->isEnabled() && centre(games).x() > 0;
    }
    static qsizetype rows() { return shell<TopPlayers>()->property("players").toList().size(); }
    // Each list then holds one player, who bears the name of what was asked.
    void answerByName()
    {
        practice.on(List, [this](Session &session, InMessage &request) {
            const QString game = request.readString();
            asked << game + QString::number(request.readByte());
            OutMessage answer = Session::answerTo(List).writeByte(1);
            // The first number is 4294967327, too large for 32 bits, so it must be read as a full
            // long.
            answer.writeLong((qint64(1) << 32) + 31).writeString(asked.last()).writeString({});
            session.answer(answer.writeLong(5));
        });
    }

    QStringList asked;
};

} // namespace

TEST_F(TopPlayersTest, ListsThePlayersOfEachGameByEachMeasure)
{
    const QString longName = u"Nguyễn Thị Phương Thảo Cần Thơ"_s;
    ASSERT_EQ(longName.size(), 30);
    Account &rich = practice.accounts.add(u"thao"_s, {});
    rich.displayName = longName;
    rich.chips = 1'234'567'890;
    enter();
    open();
    ASSERT_TRUE(waitFor(longName));
    run(0.5);
    EXPECT_TRUE(label(u"1,234,567,890"_s));
    picture(u"top_players"_s);

    click(u"Thắng lớn"_s);
    ASSERT_TRUE(waitFor(u"Chưa có ai trong bảng này"_s));
    EXPECT_FALSE(label(longName));
    picture(u"top_players_none"_s);

    // Two wins tell the measures apart: the biggest is 700, the total 1,000.
    practice.rankings.addWin(u"caothap"_s, rich, 700);
    practice.rankings.addWin(u"caothap"_s, rich, 300);
    click(u"Cao Thấp"_s);
    EXPECT_TRUE(waitFor(u"700"_s));
    click(u"Tổng thắng"_s);
    EXPECT_TRUE(waitFor(u"1,000"_s));
    run(0.5);
    picture(u"top_players_one"_s);

    // More than the list takes, so it stops at 100. With 1,234,567,890 chips the long name stays
    // ahead of them all and can be used to drag the list.
    for (int i = 0; i < 120; ++i)
        practice.accounts.add(u"nguoichoi%1"_s.arg(i), {}).chips = 1'000'000'000 + i;
    click(u"Đại gia"_s);
    EXPECT_TRUE(waitFor([] { return rows() == 100; }));
    run(0.5);
    drag(label(longName), {0, -300});
    run(0.5);
    window.resize(2400, 1080);
    run(0.2);
    picture(u"top_players_many"_s);
}

TEST_F(TopPlayersTest, ShowsTheAnswerToTheLastQuestionOnly)
{
    enter();
    answerByName();
    // From here answers that are late come when advance moves the clock, so the test decides what
    // happens before them.
    practice.timetable.runByHand();
    const auto answer = [this](const QString &name) {
        practice.timetable.advance(1);
        return waitFor(name);
    };
    practice.answerLate(List, 1);
    open();
    picture(u"top_players_waiting"_s);
    close();
    EXPECT_TRUE(isInLobby());
    open();
    EXPECT_TRUE(answer(u"minipoker2"_s));
    // Closing and opening asks a second time, although the first answer was still due.
    EXPECT_EQ(asked, QStringList({u"minipoker2"_s, u"minipoker2"_s}));
    EXPECT_TRUE(label(u"05"_s));

    practice.answerLate(List, 1);
    click(u"Cao Thấp"_s);
    // The rows of the last game go at once, so they can't be taken for those of the new one.
    EXPECT_EQ(rows(), 0);
    click(u"Đập Trứng"_s);
    click(u"Thắng lớn"_s);
    click(u"Thắng lớn"_s);
    EXPECT_TRUE(answer(u"daptrung0"_s));
    // Four taps lead to two questions. daptrung2 was chosen on the way and is never asked, and
    // tapping the same measure twice adds nothing.
    EXPECT_EQ(asked.mid(2), QStringList({u"caothap2"_s, u"daptrung0"_s}));

    practice.refuseNext(List, u"Bảng đang được cập nhật"_s);
    click(u"Đập Trứng"_s);
    ASSERT_TRUE(waitFor(u"Bảng đang được cập nhật"_s));
    run(0.3);
    picture(u"top_players_refused"_s);
    click(u"Đóng"_s);
    run(0.3);
    EXPECT_EQ(rows(), 0);
    // After a refusal the same game can be tapped again and is asked for anew.
    click(u"Đập Trứng"_s);
    EXPECT_TRUE(waitFor(u"daptrung0"_s));

    close();
    open();
    // Opened again, the list starts from its first choice and not from the last one.
    EXPECT_TRUE(waitFor(u"minipoker2"_s));
}

TEST_F(TopPlayersTest, LostConnectionLeavesNothingInTheWay)
{
    // The connection is lost once shortly after the tap on the icon and once when the list has had
    // time to open. The variable hides the method open() inside the loop, so the icon is clicked
    // directly.
    for (const double open : {0.2, 1.0}) {
        enter();
        clickIcon(u"trophy"_s);
        run(open);
        practice.dropEverybody();
        ASSERT_TRUE(waitFor([] { return !server().isOpen(); }));
        run(0.5);
        picture(u"top_players_lost"_s);
        // Logging in again fails too, which leaves him with the list still to close.
        practice.refuseNext("LOGIN_EX", u"Thử lại sau"_s);
        click(u"Đăng nhập lại"_s);
        dismiss(u"Thử lại sau"_s);
        run(1);
        clickIcon(u"close"_s); // he doesn't log in again
        run(0.5);
        EXPECT_TRUE(isInLobby());
    }
    open(); // as a visitor
    EXPECT_TRUE(waitFor(u"demo"_s));
    close();
    EXPECT_TRUE(isInLobby());
    enter();
    open();
    EXPECT_TRUE(waitFor(u"500,000"_s));
}

TEST_F(TopPlayersTest, GameThatWasAboutToOpenStaysAway)
{
    SceneName(u"Bird"_s, QUrl::fromLocalFile(u"" TESTS_FOLDER "/Motions.qml"_s).toString());
    enter();
    clickIcon(u"bird"_s);
    // The game has been chosen but isn't shown yet when the list opens over it. A second later the
    // lobby must still be the current scene.
    run(0.3);
    open();
    run(1);
    EXPECT_EQ(Scenes::instance().current(), u"Lobby"_s);
    close();
    EXPECT_TRUE(isInLobby());
}
