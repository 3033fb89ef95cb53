#include "engine/scenes.h"
#include "shell/jackpot_notice.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

struct JackpotTest : ClientTest {
    JackpotTest()
    {
        logIn();
        practice.timetable.runByHand(); // or somebody wins while a notice is looked at
    }

    static Label *words() { return shell<JackpotNotice>()->property("notice").value<Label *>(); }
    static bool isShown() { return words()->isVisible(); }
    static QString notice() { return words()->text(); }
};

TEST_F(JackpotTest, WinIsToldInTwoLinesOrInThreeSteps)
{
    practice.timetable.advance(180);
    ASSERT_TRUE(waitFor([&] { return isShown(); }));
    run(1);
    picture(u"jackpot"_s);
    load(u"Motions.qml"_s); // leaves no room of its own
    run(2);

    practice.jackpots.announce(u"<b>Nguyễn Thị Lan Anh & Trần Quang Minh</b>"_s, u"Kho Báu"_s,
                               10'000, 123'456'789);
    ASSERT_TRUE(waitFor([&] { return notice().startsWith(u"<b>Nguyễn"_s); }));
    run(1);
    picture(u"jackpot_newer"_s);
    run(2.4);
    EXPECT_EQ(notice(), u"Kho Báu"_s);
    run(2.4);
    EXPECT_EQ(notice(), u"123,456,789 Gold"_s);
    run(1.8);
    EXPECT_TRUE(isShown()) << "the newer one has its full time";
    run(1);
    EXPECT_FALSE(isShown());
}

TEST_F(JackpotTest, StandsWhereTheScreenLeavesRoom)
{
    const auto place = [] {
        const auto *banner = shell<JackpotNotice>()->property("banner").value<QQuickItem *>();
        return banner->mapRectToScene(banner->boundingRect());
    };
    practice.jackpots.announce(u"Nguyễn Thị Lan Anh"_s, u"Dadodi'd Ezuzud"_s, 10'000, 123'456'789);
    ASSERT_TRUE(waitFor([] { return isShown(); }));
    run(0.6);
    EXPECT_EQ(place().top(), 118) << "over the headlines of the lobby";
    EXPECT_TRUE(notice().contains(u"123,456,789"_s)) << "both lines at once";
    click(place().center()); // a tap goes through
    clickIcon(u"gift"_s);
    run(2);
    picture(u"jackpot_service"_s);
    EXPECT_LT(place().right(), 500) << "beside the title of a service";
}

TEST_F(JackpotTest, NoticeThatEndsEarlyChangesNothing)
{
    session().push(OutMessage("NOTIFY_ALL").writeByte(0).writeString(u"Lan"_s));
    run(0.3);
    EXPECT_FALSE(isShown());
}
