/*
 * Checks when and where the notice of a jackpot is shown, how long it stays and what it sounds
 * like. Most tests hand it a message through tell(), let time run and ask whether its words are
 * visible. Dialogs, pages, bonuses and tables are opened around it to see that it finds room,
 * waits or goes away. Wherever it stands, no button may lie below it.
 */
#include "core/sound_manager.h"
#include "core/win_banner.h"
#include "engine/button.h"
#include "engine/scenes.h"
#include "shell/jackpot_notice.h"
#include "shell/news_room.h"
#include "shell/shortcuts.h"
#include "slots/machine/slot_bonus.h"
#include "tests/chess_client.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

namespace {

Element *banner() { return shell<JackpotNotice>()->property("banner").value<Element *>(); }
Label *words() { return shell<JackpotNotice>()->property("notice").value<Label *>(); }
bool isShown() { return words()->isVisible(); }
QString notice() { return words()->text(); }
QRectF place() { return banner()->mapRectToScene(banner()->boundingRect()); }

// Writes a message, turns it into bytes and reads it again, so the notice gets what it would get
// from the server but without the way through the connection. The fields have to be written in the
// order in which it reads them.
void tell(const QString &winner = u"Nguyễn Thị Lan Anh"_s)
{
    OutMessage news("NOTIFY_ALL");
    news.writeByte(0).writeString(winner).writeString(u"10000"_s).writeString(u"123456789"_s);
    InMessage push(news.writeString(u"Dadodi'd Ezuzud"_s).toBytes());
    shell<JackpotNotice>()->hear(push);
}

// Needs the banner to be in its final place, so call it after the movement. It probes a grid of
// points 15 apart and fails at the first where a button would take the tap.
void expectNothingToTapBelow()
{
    constexpr double Step = 15;
    const auto takesTaps = [](Element *element) { return element->acceptedMouseButtons() != Qt::NoButton; };
    for (double x = place().left(); x <= place().right(); x += Step) {
        for (double y = place().top(); y <= place().bottom(); y += Step) {
            const auto *button = qobject_cast<const Button *>(elementUnder({x, y}, banner(), takesTaps));
            ASSERT_FALSE(button) << "at " << x << ", " << y;
        }
    }
}

struct JackpotTest : ClientTest {
    JackpotTest()
    {
        logIn();
        practice.timetable.runByHand(); // or somebody wins while a notice is looked at
    }
};

} // namespace

TEST_F(JackpotTest, WinIsToldInTwoLinesOrInThreeSteps)
{
    practice.timetable.advance(180);
    ASSERT_TRUE(waitFor([&] { return isShown(); }));
    run(1);
    picture(u"jackpot"_s);
    load(u"Motions.qml"_s);
    // A room of this width is too narrow for both lines, so the next notice is told in three
    // steps: the winner, the game and the sum.
    create("import Shell\nNewsRoom { x: 653; y: 6; width: 400; height: 88 }");
    run(2);

    // The name contains markup and an ampersand, which must stay as typed and not turn into bold
    // text.
    practice.jackpots.announce(u"<b>Nguyễn Thị Lan Anh & Trần Quang Minh</b>"_s, u"Kho Báu"_s,
                               10'000, 123'456'789);
    ASSERT_TRUE(waitFor([&] { return notice().startsWith(u"<b>Nguyễn"_s); }));
    run(1);
    picture(u"jackpot_newer"_s);
    run(2.4);
    EXPECT_EQ(notice(), u"Kho Báu"_s);
    run(2.4);
    EXPECT_EQ(notice(), u"123,456,789 Gold"_s);
    // The notice has been up for about 7.6 seconds here, counted from its first step, and is gone
    // one second later. The time of the older notice must not be taken off it.
    run(1.8);
    EXPECT_TRUE(isShown()) << "the newer one has its full time";
    run(1);
    EXPECT_FALSE(isShown());
}

TEST_F(JackpotTest, HisOwnPotIsHeardOnce)
{
    SoundManager &sounds = SoundManager::instance();
    auto *win = qobject_cast<WinBanner *>(create("import Core\nWinBanner {}"));
    win->show(WinBanner::Jackpot, 123'456'789, 2);
    EXPECT_EQ(sounds.ui.clip(), u"congratulations"_s);
    // Another clip is put in its place, so that a second fanfare from the notice could be told
    // from the first one of the banner.
    sounds.playUISound(u"bet"_s);
    tell(GlobalState::accountName);
    run(3);
    EXPECT_TRUE(isShown());
    EXPECT_EQ(sounds.ui.clip(), u"bet"_s);
    // Half a minute later the banner no longer accounts for the news, so the notice has to sound
    // the fanfare itself.
    run(30);
    tell(GlobalState::accountName);
    run(1);
    EXPECT_EQ(sounds.ui.clip(), u"congratulations"_s) << "no banner has told it";

    win->show(WinBanner::Big, 5'000'000, 2);
    const QString fanfare = sounds.ui.clip();
    tell();
    EXPECT_EQ(sounds.ui.clip(), fanfare) << "that of another doesn't cut his own short";
    sounds.playUISound(u"win"_s);
    tell();
    EXPECT_EQ(sounds.ui.clip(), u"win"_s) << "nor what he has won at Xoc Dia";
}

TEST_F(JackpotTest, StandsWhereTheScreenLeavesRoom)
{
    run(1);
    tell();
    run(0.6);
    // In the lobby it leaves the top bar free. The place is read after 0.6 seconds, when it has
    // slid in.
    EXPECT_EQ(place().top(), 120) << "over the headlines of the lobby";
    EXPECT_TRUE(notice().contains(u"123,456,789"_s)) << "both lines at once";
    expectNothingToTapBelow();

    clickIcon(u"trophy"_s);
    run(2);
    picture(u"jackpot_service"_s);
    EXPECT_TRUE(isShown());
    const QQuickItem *title = label(u"Bảng xếp hạng"_s);
    EXPECT_GT(place().left(), title->mapRectToScene(title->boundingRect()).right());
    expectNothingToTapBelow();
    closeService();
    clickIcon(u"gift"_s);
    run(1);
    EXPECT_FALSE(isShown()) << "its title and tabs need the whole bar";
}

TEST_F(JackpotTest, NewsWaitForRoomAndGoWithIt)
{
    Button *launcher = find<Button>(u"miniGames"_s);
    run(1);
    clickIcon(u"settings"_s);
    tell(u"Lan"_s);
    run(1);
    tell(u"Minh"_s);
    // News that have waited 18 seconds behind the dialog are still shown when it closes, while
    // those further down that have waited 21 are dropped.
    run(18);
    EXPECT_FALSE(isShown());
    clickIcon(u"close"_s);
    run(1);
    EXPECT_TRUE(isShown());
    const auto *heading = shell<JackpotNotice>()->property("heading").value<Label *>();
    EXPECT_TRUE(heading->text().contains(u"Minh"_s)) << "the newest of those that waited";

    click(launcher);
    run(0.2);
    EXPECT_FALSE(isShown()) << "its games lie there";
    tell();
    run(21);
    click(launcher);
    run(1);
    EXPECT_FALSE(isShown()) << "they are old by now";

    shell<Shortcuts>()->open(u"bau_cua"_s);
    run(1);
    tell();
    run(1);
    EXPECT_FALSE(isShown()) << "a window lies there";
}

TEST_F(JackpotTest, NewerNewsLeaveNoOlderOnesOverADialog)
{
    run(1);
    tell(u"Lan"_s);
    run(1);
    ASSERT_TRUE(isShown());
    clickIcon(u"settings"_s);
    // The first notice is still up when the dialog opens. The newer one has no room, and the older
    // must not stay in its stead.
    tell(u"Minh"_s);
    run(0.2);
    EXPECT_FALSE(isShown());
}

TEST_F(JackpotTest, SlotsLeaveRoomBesideTheirPagesAndBonuses)
{
    for (const QString &slot : {u"SlotMachineScene"_s, u"Bird"_s, u"Chest"_s, u"Fish"_s}) {
        Scenes::instance().load(slot);
        run(2);
        tell();
        run(0.6);
        EXPECT_TRUE(isShown()) << slot.toStdString();
        picture(u"jackpot_"_s + slot.toLower());
        expectNothingToTapBelow();
        // Here the tap on "100" changes what can be tapped, so the place below the notice is
        // checked before and after it.
        if (slot == u"SlotMachineScene") {
            click(u"100"_s);
            run(1);
            expectNothingToTapBelow();
        }
        clickIcon(u"help"_s);
        run(1);
        EXPECT_TRUE(isShown()) << "beside a page of " << slot.toStdString();
        expectNothingToTapBelow();
        picture(u"jackpot_page_"_s + slot.toLower());
        clickIcon(u"back"_s);
        run(1);
        // The bonus is shown directly, without a spin that wins it, since only the room beside it
        // matters.
        Scenes::instance().scene()->findChild<SlotBonus *>()->show();
        run(0.3);
        EXPECT_TRUE(isShown()) << "beside the bonus of " << slot.toStdString();
        expectNothingToTapBelow();
        picture(u"jackpot_bonus_"_s + slot.toLower());
    }
}

TEST_F(JackpotTest, NoticeThatEndsEarlyChangesNothing)
{
    // The message stops after the winner, without the sums and the game that tell() writes.
    // Nothing may be shown from such a half.
    session().push(OutMessage("NOTIFY_ALL").writeByte(0).writeString(u"Lan"_s));
    run(0.3);
    EXPECT_FALSE(isShown());
}

struct JackpotAtBoardTest : ChessTableTest {};
TEST_F(JackpotAtBoardTest, NewsLeaveTheStartOfAMatchToThePlayer)
{
    sitWithLan(u"xiangqi"_s);
    tell();
    live(0.6);
    picture(u"jackpot_chess"_s);
    ASSERT_TRUE(isShown());
    expectNothingToTapBelow();
}

struct JackpotAtTableTest : ScriptedTable {};
TEST_F(JackpotAtTableTest, NewsMakeWayForWhatTheGameTellsWhoLeaves)
{
    open();
    // During a match the back button only registers that he will leave, and the game tells him so.
    // The notice has to clear that place within 0.2 seconds.
    startMatch();
    run(2);
    tell();
    run(0.6);
    EXPECT_TRUE(isShown());
    picture(u"jackpot_table"_s);
    clickIcon(u"back"_s);
    run(0.2);
    EXPECT_TRUE(label(u"Bạn đã đăng ký rời bàn."_s));
    EXPECT_FALSE(isShown());
}
