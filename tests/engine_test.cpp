#include "engine/button.h"
#include "engine/game_window.h"
#include "engine/label.h"
#include "engine/tween.h"

#include <QQmlEngine>

#include <gtest/gtest.h>

namespace {

// Steps the clock by hand, a sixtieth of a second at a time.
void run(double seconds)
{
    for (double left = seconds; left > 1e-6; left -= 1.0 / 60)
        FrameClock::instance().advance(std::min(left, 1.0 / 60));
}

struct EngineTest : testing::Test {
    EngineTest()
    {
        FrameClock::instance().useManualTime();
        window.resize(1706, 960);
        element.setParentItem(window.contentItem()->childItems().first());
        element.setSize({100, 50});
    }

    QQmlEngine engine;
    GameWindow window{&engine};
    Element element;
};

Routine steps(QStringList *log)
{
    *log << QStringLiteral("start");
    co_await seconds(0.5);
    *log << QStringLiteral("half");
    co_await nextFrame();
    *log << QStringLiteral("frame");
}

Routine outer(QStringList *log)
{
    co_await steps(log);
    *log << QStringLiteral("outer");
}

} // namespace

TEST_F(EngineTest, RoutineRunsItsFirstStepAtOnceAndTheRestLater)
{
    QStringList log;
    const RoutineHandle handle = startRoutine(&element, outer(&log), RoutineEnds::WhenDestroyed);
    run(29 / 60.0);
    EXPECT_EQ(log.size(), 1);
    run(1 / 60.0);
    EXPECT_EQ(log.size(), 2);
    run(1 / 60.0);
    EXPECT_EQ(log.last(), QStringLiteral("outer"));
    EXPECT_FALSE(handle.isRunning());
}

TEST_F(EngineTest, PlaceRunsUpwardFromTheAnchor)
{
    element.setPlace({10, 20});
    EXPECT_EQ(element.position(), QPointF(853 + 10 - 50, 480 - 20 - 25));
    element.setAnchor({0, 0});
    element.setPivot({0, 0});
    EXPECT_EQ(element.position(), QPointF(10, 960 - 20 - 50));
    element.setSize({200, 100});
    EXPECT_EQ(element.place(), QPointF(10, 20));
}

TEST_F(EngineTest, MotionEndsInTheSameSpotWhenTheParentChangesInMidFlight)
{
    Element other;
    other.setParentItem(element.parentItem());
    other.setSize({400, 400});
    other.setPlace({300, -100});
    other.setScaling(0.5);
    element.setPlace({-200, 0});
    int ends = 0;
    moveTo(&element, {200, 100}, 1).then([&] { ++ends; });
    run(0.5);
    const QPointF before = element.mapToScene({0, 0});
    element.moveInto(&other);
    EXPECT_NEAR(element.mapToScene({0, 0}).x(), before.x(), 1e-3);
    EXPECT_NEAR(element.mapToScene({0, 0}).y(), before.y(), 1e-3);
    EXPECT_EQ(element.scaling(), QPointF(2, 2));
    run(0.6);
    EXPECT_EQ(ends, 1);
    EXPECT_NEAR(element.mapToScene({50, 25}).x(), 853 + 200, 1e-3);
    EXPECT_NEAR(element.mapToScene({50, 25}).y(), 480 - 100, 1e-3);
}
