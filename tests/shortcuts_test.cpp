#include "engine/scenes.h"
#include "shell/shortcuts.h"
#include "tests/client.h"

using namespace Qt::StringLiterals;

struct ShortcutsTest : ClientTest {
    ShortcutsTest() { logIn(); }

    Element *windowOf(const QString &title)
    {
        return qobject_cast<Element *>(search([&](const QQuickItem *item) {
            return item->parentItem() == shell<Shortcuts>() && item->property("title") == title;
        }));
    }
};

TEST_F(ShortcutsTest, EachOpensItsPlaceAndIsClosed)
{
    const std::pair<void (Shortcuts::*)(), QString> cases[] = {
        {&Shortcuts::openLuckyWheel, u"Vòng Quay May Mắn"_s},
        {&Shortcuts::openCaoThap, u"Cao Thấp"_s},
        {&Shortcuts::openEggBreak, u"Đập Trứng"_s},
        {&Shortcuts::openMiniPoker, u"Minipoker"_s},
        {&Shortcuts::openZombieSlot, u"Ancient"_s},
        {&Shortcuts::openMiniGame3X3, u"Direzi"_s},
        {&Shortcuts::openSlotOneLine, u"Dadodi'd Ezuzud"_s},
    };
    for (const auto &[open, title] : cases) {
        (shell<Shortcuts>()->*open)();
        run(0.4);
        EXPECT_TRUE(label(title)) << title.toStdString();
        ASSERT_TRUE(windowOf(title));
        EXPECT_TRUE(windowOf(title)->isVisible());
        clickIcon(u"close"_s);
        EXPECT_FALSE(windowOf(title)->isVisible()) << title.toStdString();
    }
}

TEST_F(ShortcutsTest, BettingWindowsShrinkAndGrowInFrontOfTheOthers)
{
    shell<Shortcuts>()->openLuckyWheel();
    shell<Shortcuts>()->openMiniPoker();
    shell<Shortcuts>()->openLuckyWheel();
    EXPECT_LT(windowOf(u"Vòng Quay May Mắn"_s)->order(), windowOf(u"Minipoker"_s)->order());

    run(0.5); // the one that the lobby opens has been closed
    for (const bool wasOpen : {false, true}) {
        shell<Shortcuts>()->openTaiXiu();
        Element *window = windowOf(u"Tài Xỉu"_s);
        EXPECT_EQ(window->scaling().x(), 0.8);
        EXPECT_EQ(window->isVisible(), wasOpen) << "another one shows when it is small";
        EXPECT_EQ(window->order(), 2);
        run(0.07);
        EXPECT_TRUE(window->isVisible());
        EXPECT_NEAR(window->scaling().x(), 0.1, 0.1);
        run(0.1);
        picture(u"betting_window_grows"_s);
        run(0.3);
        EXPECT_EQ(window->scaling().x(), 0.8);
    }
}

TEST_F(ShortcutsTest, DraggedWindowComesToTheFront)
{
    shell<Shortcuts>()->openMiniPoker();
    shell<Shortcuts>()->openCaoThap();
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
    const auto areaOf = [this](const QString &title) {
        const Element *opened = windowOf(title);
        return opened->mapRectToScene(opened->boundingRect());
    };
    shell<Shortcuts>()->openMiniPoker();
    const QRectF first = areaOf(u"Minipoker"_s);
    shell<Shortcuts>()->openCaoThap();
    shell<Shortcuts>()->openSlotOneLine();
    const QRectF second = areaOf(u"Cao Thấp"_s), third = areaOf(u"Dadodi'd Ezuzud"_s);
    EXPECT_GT(second.left(), first.left() + 20);
    EXPECT_GT(third.left(), second.left() + 20);
    EXPECT_LT(third.right(), window.width());
    run(0.4);
    picture(u"windows_beside_each_other"_s);

    shell<Shortcuts>()->openMiniPoker();
    EXPECT_EQ(areaOf(u"Minipoker"_s), first) << "it was open already";
    for (const QString &title : {u"Minipoker"_s, u"Dadodi'd Ezuzud"_s, u"Cao Thấp"_s})
        windowOf(title)->hide();
    shell<Shortcuts>()->openCaoThap();
    EXPECT_NEAR(areaOf(u"Cao Thấp"_s).center().x(), first.center().x(), 1) << "alone it lies in the middle";
    drag(windowOf(u"Cao Thấp"_s), {-100, 0});
    const QRectF dragged = areaOf(u"Cao Thấp"_s);
    windowOf(u"Cao Thấp"_s)->hide();
    shell<Shortcuts>()->openMiniPoker();
    shell<Shortcuts>()->openCaoThap();
    EXPECT_EQ(areaOf(u"Cao Thấp"_s), dragged);
}

TEST_F(ShortcutsTest, DraggedWindowCanBeClosedOnASmallerScreen)
{
    const auto crossIsSeen = [this] {
        const QQuickItem *cross = search([](const QQuickItem *item) {
            return item->isVisible() && item->property("icon") == u"close"_s;
        });
        return QRectF({}, window.size()).contains(centre(cross));
    };
    for (const bool isClosedMeanwhile : {false, true}) {
        window.resize(2400, 1080);
        shell<Shortcuts>()->openTaiXiu();
        run(0.5);
        drag(windowOf(u"Tài Xỉu"_s), {1200, 0});
        if (isClosedMeanwhile) {
            clickIcon(u"close"_s);
            run(0.5);
        }
        window.resize(1024, 768);
        shell<Shortcuts>()->openTaiXiu();
        run(0.5);
        EXPECT_TRUE(crossIsSeen()) << isClosedMeanwhile;
    }
}

TEST_F(ShortcutsTest, GameBringsItsOwnWindow)
{
    SceneName(u"Feast"_s, QUrl::fromLocalFile(u"" TESTS_FOLDER "/Motions.qml"_s).toString());
    QList<Element *> opened;
    QObject::connect(shell<Shortcuts>(), &Shortcuts::opened, shell<Shortcuts>(),
                     [&](Element *window) { opened << window; });
    shell<Shortcuts>()->openBauCua();
    run(0.4);
    shell<Shortcuts>()->openBauCua();
    run(0.4);
    ASSERT_EQ(opened.size(), 2);
    EXPECT_EQ(opened[0], opened[1]);

    Scenes::instance().load(u"Main"_s);
    run(0.1);
    EXPECT_TRUE(opened[0]->isVisible()) << "it stays over every scene";
}
