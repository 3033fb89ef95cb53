/*
 * Drives the shell's shortcut windows through a logged-in client: they are opened by name,
 * clicked, dragged and hidden, then judged by visibility, order, scale and place. Opening starts
 * an animation, so a test lets time run before it looks at the outcome, or looks at once where the
 * first moment matters. Windows are found by title among the children of Shortcuts. A closed one
 * can still be found that way, since it is hidden and not destroyed.
 */
#include "core/games.h"
#include "engine/scenes.h"
#include "shell/shortcuts.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

struct ShortcutsTest : ClientTest {
    ShortcutsTest() { logIn(); }

    // Looks at direct children of Shortcuts, so the same title elsewhere in the scene does not
    // count. The cast gives null for an item that is no Element.
    Element *windowOf(const QString &title)
    {
        return qobject_cast<Element *>(search([&](const QQuickItem *item) {
            return item->parentItem() == shell<Shortcuts>() && item->property("title") == title;
        }));
    }
};

TEST_F(ShortcutsTest, EachOpensItsPlaceAndIsClosed)
{
    for (const SmallGame &game : smallGames()) {
        const QString title = game.title.toString();
        shell<Shortcuts>()->open(game.picture);
        run(0.4);
        ASSERT_TRUE(windowOf(title)) << title.toStdString();
        EXPECT_TRUE(windowOf(title)->isVisible());
        EXPECT_TRUE(label(title)) << title.toStdString();
        clickIcon(u"close"_s);
        run(0.4);
        EXPECT_FALSE(windowOf(title)->isVisible()) << title.toStdString();
    }
}

TEST_F(ShortcutsTest, BettingWindowsShrinkAndGrowInFrontOfTheOthers)
{
    shell<Shortcuts>()->open(u"lucky_wheel"_s);
    shell<Shortcuts>()->open(u"mini_poker"_s);
    // Opening a window that is open already has to raise it over the one opened after it.
    shell<Shortcuts>()->open(u"lucky_wheel"_s);
    EXPECT_LT(windowOf(u"Vòng Quay May Mắn"_s)->order(), windowOf(u"Minipoker"_s)->order());

    run(0.5); // the one that the lobby opens has been closed
    // The first round opens a closed window, the second the same one while it is open. Both must
    // shrink from 0.8 to almost nothing and be back at 0.8 within 0.47 seconds.
    for (const bool wasOpen : {false, true}) {
        shell<Shortcuts>()->open(u"tai_xiu"_s);
        Element *window = windowOf(u"Tài Xỉu"_s);
        EXPECT_EQ(window->scaling().x(), 0.8);
        EXPECT_EQ(window->isVisible(), wasOpen) << "another one shows when it is small";
        EXPECT_EQ(window->order(), 2);
        run(0.07);
        EXPECT_TRUE(window->isVisible());
        // Near the turning point, where any scale from 0 to 0.2 will do.
        EXPECT_NEAR(window->scaling().x(), 0.1, 0.1);
        run(0.1);
        picture(u"betting_window_grows"_s);
        run(0.3);
        EXPECT_EQ(window->scaling().x(), 0.8);
    }
}

TEST_F(ShortcutsTest, DraggedWindowComesToTheFront)
{
    shell<Shortcuts>()->open(u"mini_poker"_s);
    shell<Shortcuts>()->open(u"cao_thap"_s);
    const Element *covered = windowOf(u"Minipoker"_s), *other = windowOf(u"Cao Thấp"_s);
    const QPointF before = centre(covered);
    drag(other, {-700, 0}); // its X stays on the screen
    drag(covered, {-100, 50});
    EXPECT_GT(covered->order(), other->order());
    EXPECT_EQ(centre(covered) - before, QPointF(-100, 50));
    picture(u"windows_dragged"_s);
    clickIcon(u"close"_s); // only that one has an X
    EXPECT_FALSE(covered->isVisible());
    EXPECT_TRUE(other->isVisible());
}

TEST_F(ShortcutsTest, OneThatOpensLeavesSomethingOfTheOthersToBeSeen)
{
    // In scene coordinates, so that windows with different places and scales can be compared with
    // each other.
    const auto areaOf = [this](const QString &title) {
        const Element *opened = windowOf(title);
        return opened->mapRectToScene(opened->boundingRect());
    };
    shell<Shortcuts>()->open(u"mini_poker"_s);
    const QRectF first = areaOf(u"Minipoker"_s);
    shell<Shortcuts>()->open(u"cao_thap"_s);
    shell<Shortcuts>()->open(u"slot_one_line"_s);
    const QRectF second = areaOf(u"Cao Thấp"_s), third = areaOf(u"Dadodi'd Ezuzud"_s);
    EXPECT_GT(second.left(), first.left() + 20);
    EXPECT_GT(third.left(), second.left() + 20);
    EXPECT_LT(third.right(), window.width());
    run(0.4);
    picture(u"windows_beside_each_other"_s);

    shell<Shortcuts>()->open(u"mini_poker"_s);
    EXPECT_EQ(areaOf(u"Minipoker"_s), first) << "it was open already";
    // With these hidden, the next window to open has no other beside it to make room for.
    for (const QString &title : {u"Minipoker"_s, u"Dadodi'd Ezuzud"_s, u"Cao Thấp"_s})
        windowOf(title)->hide();
    shell<Shortcuts>()->open(u"cao_thap"_s);
    EXPECT_NEAR(areaOf(u"Cao Thấp"_s).center().x(), first.center().x(), 1) << "alone it lies in the middle";
    // A place chosen by hand outlasts hiding: the window comes back exactly there, although
    // Minipoker is open again and would otherwise push it aside.
    drag(windowOf(u"Cao Thấp"_s), {-100, 0});
    const QRectF dragged = areaOf(u"Cao Thấp"_s);
    windowOf(u"Cao Thấp"_s)->hide();
    shell<Shortcuts>()->open(u"mini_poker"_s);
    shell<Shortcuts>()->open(u"cao_thap"_s);
    EXPECT_EQ(areaOf(u"Cao Thấp"_s), dragged);
}

TEST_F(ShortcutsTest, DraggedWindowCanBeClosedOnASmallerScreen)
{
    // Needs a visible close icon in the scene, and tells whether its centre lies within the
    // present window size.
    const auto crossIsSeen = [this] {
        const QQuickItem *cross = search([](const QQuickItem *item) {
            return item->isVisible() && item->property("icon") == u"close"_s;
        });
        return QRectF({}, window.size()).contains(centre(cross));
    };
    // The window is either still open when the screen shrinks or closed before and opened
    // afterwards, so both ways of bringing it back into view are tried.
    for (const bool isClosedMeanwhile : {false, true}) {
        window.resize(2400, 1080);
        shell<Shortcuts>()->open(u"tai_xiu"_s);
        run(0.5);
        // 1200 is half of the wide screen and more than the whole width of 1024 that follows.
        drag(windowOf(u"Tài Xỉu"_s), {1200, 0});
        if (isClosedMeanwhile) {
            clickIcon(u"close"_s);
            run(0.5);
        }
        window.resize(1024, 768);
        shell<Shortcuts>()->open(u"tai_xiu"_s);
        run(0.5);
        EXPECT_TRUE(crossIsSeen()) << isClosedMeanwhile;
    }
}

TEST_F(ShortcutsTest, GameBringsItsOwnWindow)
{
    SceneName(u"bau_cua"_s, QUrl::fromLocalFile(u"" TESTS_FOLDER "/Motions.qml"_s).toString());
    QList<Element *> opened;
    QObject::connect(shell<Shortcuts>(), &Shortcuts::opened, shell<Shortcuts>(),
                     [&](Element *window) { opened << window; });
    // Both calls emit opened, but the second must reuse the window of the first, hence two entries
    // with the same pointer.
    shell<Shortcuts>()->open(u"bau_cua"_s);
    run(0.4);
    shell<Shortcuts>()->open(u"bau_cua"_s);
    run(0.4);
    ASSERT_EQ(opened.size(), 2);
    EXPECT_EQ(opened[0], opened[1]);

    Scenes::instance().load(u"Main"_s);
    run(0.1);
    EXPECT_TRUE(opened[0]->isVisible()) << "it stays over every scene";
}
