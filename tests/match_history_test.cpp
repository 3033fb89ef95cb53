#include "engine/date_picker.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

namespace {

struct MatchHistoryTest : ClientTest {
    MatchHistoryTest()
    {
        logIn();
        run(1);
        click(u"demo"_s);
        EXPECT_TRUE(waitFor(u"Lịch sử chơi"_s));
        run(0.6);
    }
    void add(int matches, const QString &game = u"1"_s, const QDateTime &time = QDateTime::currentDateTime())
    {
        for (int i = 0; i < matches; ++i)
            practice.matchRecords.add(demo, game, 500, i % 2 ? 1'000'000'000 : -6500, 0, time);
    }
    void open(const QString &button)
    {
        click(button);
        run(0.8);
    }
    void pick(const QString &day, QDate date)
    {
        click(day);
        run(0.2);
        auto *calendar = qobject_cast<DatePicker *>(search([](const QQuickItem *item) {
            return item->isVisible() && qobject_cast<const DatePicker *>(item);
        }));
        ASSERT_TRUE(calendar);
        picture(u"match_history_day"_s);
        calendar->pick(date.day(), date.month(), date.year());
        run(0.1);
    }
    void chooseGame(const QString &now, const QString &game)
    {
        click(now);
        run(0.2);
        click(game);
        run(0.2);
    }
    static QString written(QDate day) { return day.toString(u"dd-MM-yyyy"_s); }

    Account &demo = *practice.accounts.find(u"demo"_s);
    const QDate today = QDate::currentDate();
};

} // namespace

TEST_F(MatchHistoryTest, PagesOfADayEndWithAnEmptyOne)
{
    for (int others = 0; others < 1000; ++others)
        practice.matchRecords.add(*practice.accounts.find(u"lan"_s), u"1"_s, 500, 500);
    add(200);
    open(u"Lịch sử chơi"_s);
    ASSERT_TRUE(waitFor(u"1200"_s));
    picture(u"match_history"_s);
    for (int first = 1180; first > 1000; first -= 20) {
        clickIcon(u"arrow_right"_s);
        ASSERT_TRUE(waitFor(QString::number(first))) << first;
    }
    clickIcon(u"arrow_right"_s);
    EXPECT_TRUE(waitFor(u"Không còn ván nào"_s));
    clickIcon(u"arrow_right"_s);
    run(0.2);
    picture(u"match_history_end"_s);
    clickIcon(u"arrow_left"_s);
    ASSERT_TRUE(waitFor(u"1020"_s)) << "the last page with matches";
    clickIcon(u"search"_s);
    ASSERT_TRUE(waitFor(u"1200"_s));
    clickIcon(u"arrow_right"_s);
    EXPECT_TRUE(waitFor(u"1180"_s));
}

TEST_F(MatchHistoryTest, DayAndGameCountFromTheNextSearch)
{
    add(1, u"0"_s, QDateTime(today.addDays(-1), QTime(12, 0)));
    open(u"Lịch sử chơi"_s);
    ASSERT_TRUE(waitFor(u"Không có ván nào"_s));
    pick(written(today), today.addDays(-1));
    chooseGame(u"Tất cả"_s, u"Phỏm"_s);
    EXPECT_TRUE(label(u"Không có ván nào"_s));

    int requests = 0;
    practice.on("MATCH.HISTORY", [&](Session &session, InMessage &request) {
        ++requests;
        EXPECT_EQ(request.readString(), u"0"_s);
        EXPECT_EQ(request.readByte(), 1);
        EXPECT_EQ(request.readString(), written(today.addDays(-1)));
        EXPECT_EQ(request.readString(), written(today.addDays(-1)));
        session.refuse("MATCH.HISTORY", u"Máy chủ bận"_s);
    });
    clickIcon(u"search"_s);
    clickIcon(u"search"_s);
    ASSERT_TRUE(waitFor(u"Máy chủ bận"_s));
    run(0.3);
    click(u"Đóng"_s);
    run(4);
    EXPECT_EQ(requests, 1);
    run(1);
    clickIcon(u"search"_s);
    EXPECT_TRUE(waitFor([&] { return requests == 2; }));
}

TEST_F(MatchHistoryTest, WhoPlaysWestOfVietnamFindsWhatHeHasJustPlayed)
{
    qputenv("TZ", "WEST17"); // there it is always a day earlier
    add(47, u"0"_s, QDateTime(QDate::currentDate().addDays(1), QTime(12, 0)));
    open(u"Lịch sử chơi"_s);
    EXPECT_TRUE(waitFor(u"47"_s));
    EXPECT_TRUE(label(written(QDate::currentDate())));
}

TEST_F(MatchHistoryTest, MatchesCountWithoutTheGamesBehindThem)
{
    const OutMessage page = Session::answerTo("MATCH.HISTORY").writeByte(1).writeLong(4711)
                                .writeString(u"Phỏm"_s).writeString({}).writeString({}).writeString({})
                                .writeString({});
    const OutMessage answers[] = {page, OutMessage(page).writeByte(0), OutMessage(page).writeString(u"Phỏm"_s),
                                  OutMessage(page).writeString({}).writeString({}).writeLong(7)};
    open(u"Lịch sử chơi"_s);
    for (const OutMessage &answer : answers) {
        practice.on("MATCH.HISTORY", [=](Session &session, InMessage &) { session.answer(answer); });
        clickIcon(u"close"_s);
        run(0.5);
        EXPECT_FALSE(label(u"4711"_s));
        open(u"Lịch sử chơi"_s);
        EXPECT_TRUE(waitFor(u"4711"_s));
    }
}

TEST_F(MatchHistoryTest, DetailsStayOnTheLastPage)
{
    add(21);
    add(1, u"0"_s, QDateTime(today.addDays(-3), QTime(12, 0)));
    open(u"Thông tin chi tiết"_s);
    ASSERT_TRUE(waitFor(u"21"_s));
    picture(u"profile_matches"_s);
    clickIcon(u"arrow_right"_s);
    ASSERT_TRUE(waitFor(u"Phỏm"_s));
    clickIcon(u"arrow_right"_s);
    run(0.5);
    EXPECT_TRUE(label(u"Phỏm"_s));
    EXPECT_FALSE(label(u"3"_s));

    chooseGame(u"Tất cả"_s, u"Phỏm"_s);
    ASSERT_TRUE(waitFor([&] { return !label(u"20"_s); }));
    EXPECT_TRUE(label(u"22"_s));
    pick(written(today.addDays(-3)), today.addDays(-2));
    clickIcon(u"search"_s);
    EXPECT_TRUE(waitFor(u"Không có ván nào"_s));
}

TEST_F(MatchHistoryTest, AnswerForAClosedPanelChangesNothing)
{
    practice.timetable.runByHand();
    add(1);
    practice.answerLate("MATCH.HISTORY", 1);
    click(u"Lịch sử chơi"_s);
    run(0.5);
    picture(u"match_history_waits"_s);
    clickIcon(u"close"_s);
    run(0.5);
    EXPECT_TRUE(label(u"Thông tin cá nhân"_s));
    add(1);
    click(u"Lịch sử chơi"_s);
    run(0.5);
    EXPECT_FALSE(label(u"Không có ván nào"_s));
    practice.timetable.advance(1);
    EXPECT_TRUE(waitFor(u"2"_s));
}

// The dialog that tells it lies below the calendar.
TEST_F(MatchHistoryTest, CalendarClosesWhenTheConnectionIsLost)
{
    open(u"Lịch sử chơi"_s);
    open(written(today));
    ASSERT_TRUE(label(u"Chọn ngày"_s));
    practice.dropEverybody();
    EXPECT_TRUE(waitFor(u"Đăng nhập lại"_s));
    EXPECT_FALSE(label(u"Chọn ngày"_s));
}
