#include "core/global_state.h"
#include "core/open_table.h"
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

TEST_F(JackpotTest, WinPassesOverEverySceneWhileAnotherArrives)
{
    practice.timetable.advance(180);
    ASSERT_TRUE(waitFor([&] { return isShown(); }));
    run(0.07);
    picture(u"jackpot_slides_in"_s);
    run(1.7);
    picture(u"jackpot"_s);
    load(u"Motions.qml"_s);
    run(2);

    practice.jackpots.announce(u"<b>Nguyễn Thị Lan Anh & Trần Quang Minh</b>"_s, u"Kho Báu"_s,
                               10'000, 123'456'789);
    ASSERT_TRUE(waitFor([&] { return notice().contains(u"&lt;b&gt;Nguyễn"_s); }));
    EXPECT_TRUE(notice().contains(u"10,000"_s) && notice().contains(u"123,456,789"_s));
    run(1);
    picture(u"jackpot_newer"_s);
    run(6.8);
    EXPECT_TRUE(isShown()) << "the newer one has its full time";
    run(0.6);
    picture(u"jackpot_slides_out"_s);
    run(0.4);
    EXPECT_FALSE(isShown());
}

TEST_F(JackpotTest, StandsWhereTheSceneLeavesRoom)
{
    struct Table : OpenTable {
        using OpenTable::OpenTable;
        void showChatPanels(const QString &, const QString &, const QString &) override {}
        void balanceChanged(int, qint64, qint64) override {}
    };
    const auto place = [&] {
        const auto *banner = shell<JackpotNotice>()->property("banner").value<QQuickItem *>();
        return banner->mapRectToScene(banner->boundingRect());
    };
    practice.jackpots.announce(u"Nguyễn Thị Lan Anh"_s, u"Dadodi'd Ezuzud"_s, 10'000, 123'456'789);
    ASSERT_TRUE(waitFor([] { return isShown(); }));
    run(0.6);
    EXPECT_GT(place().left(), 740);
    EXPECT_LT(place().right(), 1034) << "before the buttons of the lobby";
    click(place().center()); // a tap goes through

    const Table table(u"xito"_s);
    GlobalState::gameCode = u"xito"_s;
    load(u"Motions.qml"_s);
    Scenes::instance().load(u"TableList"_s);
    run(0.2);
    EXPECT_LE(place().right(), 520) << "over the title of a table";
    EXPECT_LE(place().bottom(), 100);
}

TEST_F(JackpotTest, NoticeThatEndsEarlyChangesNothing)
{
    session().push(OutMessage("NOTIFY_ALL").writeByte(0).writeString(u"Lan"_s));
    run(0.3);
    EXPECT_FALSE(isShown());
}
