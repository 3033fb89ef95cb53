#include "engine/tween.h"
#include "tests/stage.h"

namespace {

struct EngineTest : StageTest {
    Element *element = create("Element { width: 100; height: 50 }");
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
    const RoutineHandle handle = startRoutine(element, outer(&log));
    EXPECT_EQ(log.size(), 1);
    run(29 / 60.0);
    EXPECT_EQ(log.size(), 1);
    frame();
    EXPECT_EQ(log.size(), 2);
    frame();
    EXPECT_EQ(log.last(), QStringLiteral("outer"));
    EXPECT_FALSE(handle.isRunning());
}

TEST_F(EngineTest, RoutineEndsWithItsOwnerWhenThatIsHiddenOrWhenAnotherTakesItsSlot)
{
    QStringList log;
    const RoutineHandle seen = element->runUntilHidden(outer(&log));
    const RoutineHandle first = startRoutine(element, outer(&log));
    RoutineSlot slot;
    slot = first;
    element->hide();
    EXPECT_FALSE(seen.isRunning());
    EXPECT_TRUE(first.isRunning());
    slot = callLater(element, 1, [] {});
    EXPECT_FALSE(first.isRunning());
    EXPECT_TRUE(slot.isRunning());
    delete element;
    EXPECT_FALSE(slot.isRunning());
}

TEST_F(EngineTest, WhatAnEndedRoutineLetsGoMayStartOthers)
{
    int begun = 0;
    const auto keep = [&](std::shared_ptr<void> held) -> Routine {
        co_await seconds(1);
        held.reset();
    };
    const auto startMany = [&](void *) {
        for (int i = 0; i < 100; ++i)
            callLater(element, 0, [&] { ++begun; });
    };
    for (int i = 0; i < 3; ++i)
        startRoutine(element, keep({nullptr, startMany})).stop();
    run(0.1);
    EXPECT_EQ(begun, 300);
}

TEST_F(EngineTest, PlaceRunsUpwardFromTheAnchor)
{
    element->setPlace({10, 20});
    EXPECT_EQ(element->position(), QPointF(853 + 10 - 50, 480 - 20 - 25));
    element->setAnchor({0, 0});
    element->setPivot({0, 0});
    EXPECT_EQ(element->position(), QPointF(10, 960 - 20 - 50));
    element->setSize({200, 100});
    EXPECT_EQ(element->place(), QPointF(10, 20));
}

TEST_F(EngineTest, MotionEndsInTheSameSpotWhenTheParentChangesInMidFlight)
{
    Element *other = create("Element { width: 400; height: 400 }");
    other->setPlace({300, -100});
    other->setScaling(0.5);
    element->setPlace({-200, 0});
    int ends = 0;
    moveTo(element, {200, 100}, 1).then([&] { ++ends; });
    run(0.5);
    const QPointF before = centre(element);
    element->moveInto(other);
    EXPECT_NEAR(centre(element).x(), before.x(), 1e-3);
    EXPECT_NEAR(centre(element).y(), before.y(), 1e-3);
    EXPECT_EQ(element->scaling(), QPointF(2, 2));
    run(0.6);
    EXPECT_EQ(ends, 1);
    EXPECT_NEAR(centre(element).x(), 853 + 200, 1e-3);
    EXPECT_NEAR(centre(element).y(), 480 - 100, 1e-3);
}

TEST_F(EngineTest, ButtonLooksLikeOne)
{
    Element *button = create("Button { text: 'Đặt cược ngay'; place: Qt.point(0, 0) }");
    int clicks = 0;
    QObject::connect(button->touch(), &Touch::clicked, [&] { ++clicks; });
    click(button);
    EXPECT_EQ(clicks, 1);
    picture(QStringLiteral("button"));
}
