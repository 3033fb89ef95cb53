/*
 * Tests the bubble that unfolds the small games: where it rests after a drag, how it keeps its
 * place when the window changes, and how its games open and fold. It also guards the player's
 * chips, since a second tap meant for the launcher can land in the window that has just opened
 * under it. The last test works at a scripted table instead of the lobby and checks that the
 * bubble keeps clear of seats and buttons. Positions are in scene coordinates, mostly for a window
 * of 1706 by 960.
 */
#include "core/games.h"
#include "engine/button.h"
#include "shell/shell.h"
#include "tests/scripted_table.h"

using namespace Qt::StringLiterals;

namespace {

struct LauncherTest : ClientTest {
    LauncherTest()
    {
        logIn();
        bubble = find<Button>(u"miniGames"_s);
    }
    void tap()
    {
        click(bubble);
        run(0.6);
    }

    void resize(QSize size)
    {
        window.resize(size);
        run(0.1);
    }
    QRectF area(const QQuickItem *item) const { return item->mapRectToScene(item->boundingRect()); }
    // The window is widened by one pixel on all sides, so that rounding at an edge doesn't count
    // as being cut off.
    bool isWhole(const QQuickItem *item) const
    {
        return QRectF({}, window.size()).adjusted(-1, -1, 1, 1).contains(area(item));
    }

    Button *bubble;
};

} // namespace

TEST_F(LauncherTest, BubbleStaysAtTheSideWhereItIsLeft)
{
    picture(u"launcher"_s);
    const double half = bubble->width() / 2;
    // One pixel to the right of this the bubble goes to the right side, one to the left and it
    // goes to the left side. It rests with its centre half its width from that side, and its
    // height is kept unless it would stick out: 5 becomes half, 959 becomes 960 - half.
    const double middle = (1706 - half) / 2;
    const std::pair<QPointF, QPointF> cases[] = {
        {{middle + 1, 300}, {1706 - half, 300}},
        {{middle - 1, 700}, {half, 700}},
        {{1700, 5}, {1706 - half, half}},
        {{3, 5}, {half, half + 132}}, // below the way back
        {{3, 959}, {half, 960 - half}},
    };
    for (const auto &[to, rest] : cases) {
        drag(bubble, to - centre(bubble));
        EXPECT_EQ(centre(bubble), rest);
        EXPECT_FALSE(label(u"Bầu Cua"_s)) << "a drag is no tap";
    }
    window.resize(2000, 960);
    run(0.1);
    // The height is still 960, so a bubble at the left has no reason to move when the window gets
    // wider.
    EXPECT_EQ(centre(bubble), QPointF(half, 960 - half));
}

TEST_F(LauncherTest, BubbleFollowsAWindowThatChanges)
{
    // The last size is the usual one, so each round of the loops leaves the window as the next
    // step expects it.
    const QSize sizes[] = {{2400, 1080}, {1706, 1080}, {1024, 768}, {2400, 768}, {1706, 960}};
    for (const QString &scene : {u"Lobby"_s, u"TableList"_s}) {
        if (scene != u"Lobby") {
            clickIcon(u"tlmn"_s);
            ASSERT_TRUE(waitFor([&] { return Scenes::instance().current() == scene; }));
            run(0.5);
        }
        for (const QSize size : sizes) {
            resize(size);
            const QQuickItem *settings = search([](const QQuickItem *item) {
                return item->isVisible() && item->property("icon") == u"settings"_s;
            });
            EXPECT_TRUE(isWhole(bubble)) << size.width();
            EXPECT_FALSE(area(settings).intersects(area(bubble))) << size.width();
            EXPECT_NEAR(centre(settings).y(), centre(bubble).y(), 12) << "in one line with the others";
        }
    }
    resize({1024, 768});
    drag(bubble, QPointF(3, 767) - centre(bubble));
    tap();
    for (const QSize size : sizes) {
        resize(size);
        EXPECT_TRUE(isWhole(bubble)) << size.width();
        EXPECT_NEAR(area(bubble).left(), 0, 1) << "where he has left it";
        // Two steps up from the caption is the item that holds all the games. If the nesting in
        // the launcher changes, this has to change too, or the checks below measure something
        // else.
        const QQuickItem *games = label(u"Bầu Cua"_s)->parentItem()->parentItem();
        EXPECT_TRUE(isWhole(games)) << size.width();
        EXPECT_FALSE(area(games).intersects(area(bubble))) << size.width();
    }
}

TEST_F(LauncherTest, SpinsOfAnEventAreToldInEveryScene)
{
    ASSERT_TRUE(waitFor(u"QUAY : 3"_s));
    run(0.5);
    picture(u"launcher_event"_s);
    load(u"Motions.qml"_s);
    EXPECT_TRUE(label(u"QUAY : 3"_s));
    Shell::instance()->showLauncher(false);
    EXPECT_FALSE(label(u"QUAY : 3"_s));

    // Taken away before the restart, so that the next login learns of no spins. The search below
    // looks for the beginning of the text, because a label with any other number would be wrong as
    // well.
    practice.portal.luckySpins.reset();
    Shell::instance()->restart();
    run(0.1);
    logIn();
    run(0.5);
    EXPECT_FALSE(search([](const QQuickItem *item) {
        return item->isVisible() && item->property("text").toString().startsWith(u"QUAY"_s);
    }));
}

TEST_F(LauncherTest, GamesUnfoldBesideTheBubble)
{
    tap();
    picture(u"launcher_open"_s);
    drag(bubble, {-1500, 400});
    run(0.4);
    EXPECT_LT(centre(bubble).x(), 100);
    EXPECT_FALSE(label(u"Bầu Cua"_s)) << "they go when it is dragged";
    tap();
    picture(u"launcher_open_left"_s);
    click(u"Cao Thấp"_s);
    run(0.4);
    // The name of another game tells whether the launcher has folded. The name of the chosen one
    // can't, for its window shows it too.
    EXPECT_FALSE(label(u"Bầu Cua"_s));
    EXPECT_TRUE(label(u"Cao Thấp"_s));
    picture(u"launcher_game"_s);
    tap();
    click(u"Đập Trứng"_s); // over the window
    run(0.4);
    EXPECT_FALSE(label(u"Bầu Cua"_s));
    EXPECT_TRUE(label(u"Đập Trứng"_s));
    // Both windows are still open, the second over the first, and one tap closes one of them.
    for (int window = 0; window < 2; ++window) {
        clickIcon(u"close"_s);
        run(0.1);
    }

    tap();
    click(QPointF(1600, 100));
    run(0.3);
    EXPECT_FALSE(label(u"Bầu Cua"_s)) << "a tap beside the games folds them too";
}

TEST_F(LauncherTest, DoubleTapOnAGameStakesNothing)
{
    const qint64 before = session().account->chips;
    for (int opening = 0; opening < 2; ++opening) { // at the second one the bets are known
        tap();
        // The place is kept from before the first tap, as the second must hit the same spot when
        // the games are already giving way to the window.
        const QPointF place = centre(label(u"Đập Trứng"_s));
        click(place);
        click(place);
        // The window shows its stakes now, so a tap that had counted as a bet would have cost
        // chips in the second that follows.
        ASSERT_TRUE(waitFor(u"100K"_s));
        run(1);
        EXPECT_EQ(session().account->chips, before);
        clickIcon(u"close"_s);
        run(0.1);
    }
}

// Beside a table the games lie lower, over what spins in their windows.
TEST_F(LauncherTest, LateSecondTapOnAGameStakesNothing)
{
    drag(bubble, {0, 500});
    const qint64 before = session().account->chips;
    for (const SmallGame &game : smallGames()) {
        tap();
        const QPointF place = centre(label(game.name.toString())->parentItem());
        click(place);
        // The pauses add up: the spot is tapped again 0.5 seconds after the first tap and once
        // more at 1.4, while the window opens and when it has been open for a while.
        for (const double pause : {0.5, 0.9}) {
            run(pause);
            click(place);
        }
        run(0.5);
        EXPECT_EQ(session().account->chips, before) << game.picture.data();
        clickIcon(u"close"_s);
        run(0.4);
    }
}

using LauncherAtTableTest = ScriptedTable;

// Nor is it beside the player's own clock, for both count seconds.
TEST_F(LauncherAtTableTest, BubbleCoversNobodyAndNoButton)
{
    const std::pair<QString, QString> tables[] = { // and when most buttons are there
        {u"TLMN"_s, u"turn"_s},      {u"TLMNFirst"_s, u"turn"_s},  {u"Phom"_s, u"drop"_s},
        {u"MauBinh"_s, u"turn"_s},   {u"Chan"_s, u"turn"_s},       {u"XiTo"_s, u"callTurn"_s},
        {u"XiDach"_s, u"turn"_s},    {u"Poker"_s, u"callTurn"_s},
    };
    const auto areaOf = [](const QQuickItem *item) { return item->mapRectToScene(item->boundingRect()); };
    const auto *bubble = find<Button>(u"miniGames"_s);
    mySlot = 0;
    for (const auto &[name, state] : tables) {
        scene = name;
        turnState = state;
        const auto all = allGames();
        // The first game with seats whose scene is a beginning of this name gives the code and the
        // number of seats. So TLMNFirst can be served by the entry for TLMN, if that comes first.
        const auto game = std::find_if(all.begin(), all.end(), [this](const Game &each) {
            return each.seats > 0 && scene.startsWith(each.scene);
        });
        ASSERT_NE(game, all.end());
        gameCode = game->code;
        players.clear();
        // All seats are taken, since an empty one would leave room that the bubble might cover
        // unnoticed.
        for (int slot = 0; slot < game->seats; ++slot)
            players << Player{slot, slot == mySlot ? u"demo"_s : u"player%1"_s.arg(slot), 500'000, slot == 1};
        open(500);
        setTurn(mySlot, 14);
        // The local variable hides the method of the same name, hence the explicit this.
        const SeatedTable *table = this->table();
        for (const QSize size : {QSize(2400, 1080), QSize(1024, 768), QSize(1706, 960)}) {
            window.resize(size);
            run(0.5);
            picture(u"launcher_%1_%2"_s.arg(scene.toLower()).arg(size.width()));
            const QRectF area = areaOf(bubble);
            EXPECT_TRUE(bubble->isVisible());
            // Used as a walk over all items: the answer is false each time, so the search doesn't
            // stop at a match.
            search([&](const QQuickItem *item) {
                const bool counts = qobject_cast<const Seat *>(item) || qobject_cast<const Button *>(item);
                if (counts && item != bubble && item->isVisible())
                    EXPECT_FALSE(areaOf(item).intersects(area)) << scene.toStdString() << size.width();
                return false;
            });
            const QRectF own = areaOf(table->seats()->own());
            // Measured between the centres, so the bubble has to be well away from his seat and
            // not merely beside it.
            EXPECT_GT(QLineF(own.center(), area.center()).length(), 1.5 * own.height()) << scene.toStdString();
        }
    }
}
