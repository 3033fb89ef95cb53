#include "core/global_state.h"
#include "core/item_move_container.h"
#include "core/loop_text.h"
#include "engine/label.h"
#include "tests/stage.h"

using namespace Qt::StringLiterals;

namespace {

struct TickerTest : StageTest {
    LoopText *ticker = qobject_cast<LoopText *>(
        create("import Core\n"
               "LoopText { width: 600; height: 60\n"
               "    Label { text: 'Chào mừng bạn' }\n"
               "    Label { text: 'Chúc bạn chơi game vui vẻ!' } }"));

    QList<Label *> labels() const { return ticker->findChildren<Label *>(Qt::FindDirectChildrenOnly); }
    QSet<QString> texts() const
    {
        QSet<QString> texts;
        for (const Label *label : labels())
            texts << label->text();
        return texts;
    }
    ~TickerTest() override { GlobalState::isLoggedIn = false; }
};

// Six cells of 100 units, three of them in sight; a loop takes a second.
struct ReelTest : StageTest {
    ItemMoveContainer *reel = qobject_cast<ItemMoveContainer *>(
        create("import Core\n"
               "ItemMoveContainer { width: 100; height: 300; normalSpeed: 600; fastSpeed: 6000\n"
               "    loopTimesGoal: 3\n"
               "    Repeater { model: 6; Label { width: 100; height: 100; text: index } } }"));
    QStringList log;

    ReelTest()
    {
        const auto note = [this](const QString &what) { return [=, this] { log << what; }; };
        QObject::connect(reel, &ItemMoveContainer::startRollEvent, note(u"start"_s));
        QObject::connect(reel, &ItemMoveContainer::sendRequestEvent, note(u"ask"_s));
        QObject::connect(reel, &ItemMoveContainer::endRollEvent, note(u"end"_s));
    }

    // Where the cells stand, from the bottom up.
    std::map<double, QString> cells() const
    {
        std::map<double, QString> cells;
        for (const QQuickItem *child : reel->childItems()) {
            if (const auto *label = qobject_cast<const Label *>(child))
                cells[200 - label->y()] = label->text();
        }
        return cells;
    }
    const std::map<double, QString> atRest = cells();
};

} // namespace

TEST_F(TickerTest, TextsComeInFromTheRight)
{
    EXPECT_EQ(labels()[0]->x(), 0);
    EXPECT_EQ(labels()[1]->x(), labels()[0]->width() + 100);
    std::set<double> steps;
    double before = labels()[0]->x();
    for (int i = 0; i < 1200; ++i) {
        frame();
        const double x = labels()[0]->x();
        if (x > before)
            EXPECT_GE(x, ticker->width()) << "it popped up in sight";
        else if (x < before)
            steps.insert(before - x);
        before = x;
    }
    EXPECT_EQ(steps, std::set{3.0}) << "it moves by whole pixels, always as many";
}

TEST_F(TickerTest, BearsHeadlinesOncePlayerIsLoggedIn)
{
    const QSet<QString> greeting = texts();
    run(30);
    EXPECT_EQ(texts(), greeting);
    ticker->onLoginSuccess({u"A"_s, u"B"_s, u"C"_s});
    run(30);
    EXPECT_EQ(texts(), greeting);
    GlobalState::isLoggedIn = true;
    run(30);
    QSet<QString> seen;
    for (int i = 0; i < 20; ++i) {
        run(10);
        seen += texts();
    }
    EXPECT_EQ(seen, (QSet{u"A"_s, u"B"_s}));
    ticker->onLoginSuccess({u"C"_s});
    run(30);
    EXPECT_EQ(texts(), QSet{u"C"_s});
}

TEST_F(ReelTest, TurnsUntilTheResultIsKnownAndStopsAsItStood)
{
    reel->spin(false);
    run(1.9);
    EXPECT_EQ(log.join(u' '), u"start"_s);
    run(0.2);
    EXPECT_EQ(log.join(u' '), u"start ask"_s);
    run(1.4);
    reel->willStopNextLoop = true; // in the fourth loop
    run(1.4);
    EXPECT_TRUE(reel->isPlaying());
    EXPECT_NE(cells(), atRest);
    run(0.2);
    EXPECT_EQ(log.join(u' '), u"start ask end"_s);
    EXPECT_EQ(cells(), atRest);
    run(1);
    EXPECT_EQ(cells(), atRest);

    reel->spin(false);
    run(4);
    EXPECT_TRUE(reel->isPlaying()) << "the old result counts no more";
}

TEST_F(ReelTest, HoldsTogetherInSlowFrames)
{
    reel->spin(true);
    for (const double seconds : {0.017, 0.07, 0.25, 0.1, 0.03}) {
        FrameClock::instance().advance(seconds);
        const auto cells = this->cells();
        ASSERT_EQ(cells.size(), 6u);
        EXPECT_NEAR(cells.rbegin()->first - cells.begin()->first, 500, 1e-6);
        EXPECT_LE(cells.begin()->first, 0);
        EXPECT_GT(cells.begin()->first, -100);
    }
}

TEST_F(ReelTest, ComesBackFromAStopInMidLoop)
{
    reel->spin(false);
    run(0.35);
    reel->forceStop();
    EXPECT_EQ(log.join(u' '), u"start end"_s);
    EXPECT_EQ(cells(), atRest);
}

TEST_F(StageTest, ItemMovesWhileItIsTold)
{
    auto *item = qobject_cast<ItemMovement *>(
        create("import Core\nItemMovement { place: Qt.point(0, 0); speed: Qt.point(30, -60) }"));
    run(1);
    EXPECT_EQ(item->place(), QPointF(0, 0));
    item->setMoving(true);
    run(1);
    item->setMoving(false);
    run(1);
    EXPECT_LT(QLineF(item->place(), QPointF(30, -60)).length(), 1e-3);
    EXPECT_NEAR(item->movedDistance(), 60, 1e-3);
}
