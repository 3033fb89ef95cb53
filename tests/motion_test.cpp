/*
 * Tries the motions of elements, such as moves, jumps, shakes, flips and fades, with their delays,
 * passes, ids and steps. A test starts motions, runs time on and then looks at where the element
 * stands or at the words that steps have left in the log. Tweens holds what is running and can
 * stop, complete or pause it by id, by element or by scene.
 */
#include "engine/picture.h"
#include "engine/tween.h"
#include "tests/stage.h"

using namespace Qt::StringLiterals;

namespace {

struct MotionTest : StageTest {
    Element *element = create("Element { width: 100; height: 50; place: Qt.point(0, 0) }");
    QString log;

    // The step runs after this call has ended, so it takes a copy of the word.
    std::function<void()> note(const QString &word)
    {
        return [=, this] { log += word + u' '; };
    }
};

Routine moveAndReturn(Element *element)
{
    moveTo(element, {100, 0}, 0.5);
    // The wait is as long as the motion, which must be finished when it ends. Otherwise a last
    // step would overwrite the place that is set below.
    co_await seconds(0.5);
    EXPECT_EQ(element->place(), QPointF(100, 0));
    element->setPlace({0, 0});
}

} // namespace

TEST_F(MotionTest, EveryMotionCanBeSeen)
{
    Element *scene = load(u"Motions.qml"_s);
    const auto card = [this](int i) { return find<Picture>(u"motion%1"_s.arg(i)); };
    moveTo(card(0), {50, 70}, 1);
    jumpTo(card(1), {60, 20}, 90, 2, 1);
    shakePlace(card(2), {30, 30}, 10, 1);
    flip(card(3), 1, [&] {
        card(3)->setSource(card(3)->source().replace(u"15.svg"_s, u"back.svg"_s));
    });
    // Two whole turns and then a quarter. With 90 alone the card would look the same at the end
    // but not on its way.
    turnTo(card(4), 720 + 90, 1).ease(QEasingCurve::Linear);
    scaleTo(card(5), 1.25, 1).ease(QEasingCurve::OutBack);
    fadeTo(card(6), 0, 1);
    tweenColor(card(7), Qt::white, Qt::red, 1, [=](QColor color) { card(7)->setTint(color); });
    card(8)->setFill(Picture::Fill::Ring);
    tweenValue(card(8), 1, 0, 1, [=](double part) { card(8)->setFilled(part); });
    moveTo(card(9), {-80, 60}, 1);
    card(9)->moveInto(scene);
    card(9)->drawLast();
    run(0.3);
    picture(u"motions_begin"_s);
    run(0.3);
    picture(u"motions_middle"_s);
    run(0.5);
    picture(u"motions_end"_s);
}

TEST_F(MotionTest, DialogOpensAndClosesByTheNamesOfItsAnimations)
{
    load(u"Motions.qml"_s);
    auto *dialog = find<Element>(u"dialog"_s);
    find<Element>(u"dimmer"_s)->show();
    dialog->play(u"DialogAnim"_s);
    run(0.1);
    picture(u"dialog_opening"_s);
    run(0.2);
    EXPECT_EQ(dialog->scale(), 1);
    picture(u"dialog"_s);
    dialog->play(u"DialogAnimRollBack"_s);
    run(0.1);
    // Opens it again in the middle of closing. The closing must be dropped together with its end,
    // or it would hide the dialog that has just opened.
    dialog->play(u"DialogAnim"_s);
    run(0.3);
    EXPECT_TRUE(dialog->isVisible());
    EXPECT_EQ(dialog->scale(), 1);
    dialog->play(u"DialogAnimRollBack"_s);
    run(0.3);
    EXPECT_FALSE(dialog->isVisible());
}

TEST_F(MotionTest, WaitAsLongAsAMotionLastsFindsItEnded)
{
    startRoutine(element, moveAndReturn(element));
    run(1);
    EXPECT_EQ(element->place(), QPointF(0, 0));
}

TEST_F(MotionTest, LoopsCountTheirPassesAndEndWhereTheLastOneLeads)
{
    struct Case {
        int loops;
        bool returns;
        double end;
    };
    // A motion that returns is back at 0 after an even number of passes and at 80 after an odd
    // one.
    const Case cases[] = {{1, false, 80}, {3, false, 80}, {2, true, 0}, {3, true, 80}};
    for (const auto &[loops, returns, end] : cases) {
        log.clear();
        element->setPlace({0, 0});
        Tween motion = moveTo(element, {80, 0}, 0.1).delay(0.1).onStart(note(u"start"_s));
        motion.onLoop(note(u"pass"_s)).then(note(u"end"_s));
        returns ? motion.thereAndBack(loops) : motion.loops(loops);
        run(0.1);
        EXPECT_EQ(element->place().x(), 0);
        run(0.05);
        EXPECT_GT(element->place().x(), 0);
        // The delay counts once: three passes end at 0.4 s and are looked at by 0.45 s. With a
        // delay before each pass they would last 0.6 s.
        run(0.1 * loops);
        EXPECT_EQ(element->place().x(), end);
        EXPECT_EQ(log, u"start "_s + u"pass "_s.repeated(loops) + u"end "_s);
    }
}

TEST_F(MotionTest, IdsStopAndCompleteMotions)
{
    Tweens &tweens = Tweens::instance();
    moveTo(element, {100, 0}, 1).id(u"slide"_s).then(note(u"first"_s));
    run(0.5);
    const QPointF half = element->place();
    moveTo(element, {100, 50}, 1).id(u"slide"_s).then(note(u"second"_s));
    // One frame later the element is still near the half, because the second motion starts where
    // the first one has left it. The first is replaced and its closing step must not run.
    run(1 / 60.0);
    EXPECT_NEAR(element->place().x(), half.x(), 5);
    tweens.complete(u"slide"_s);
    EXPECT_EQ(element->place(), QPointF(100, 50));
    EXPECT_EQ(log, u"second "_s);

    fadeTo(element, 0, 1).sharedId(u"pulse"_s);
    scaleTo(element, 2, 1).sharedId(u"pulse"_s).thereAndBack(0);
    run(0.5);
    EXPECT_TRUE(tweens.isMoving(element));
    tweens.stop(u"pulse"_s);
    EXPECT_FALSE(tweens.isMoving(element));
    EXPECT_GT(element->opacity(), 0);
    EXPECT_GT(element->scaling().x(), 1);
}

TEST_F(MotionTest, SceneIsPausedOrStoppedWithoutItsNeighbour)
{
    Element *table = create("Element { Element { objectName: 'card'; place: Qt.point(0, 0) } }");
    auto *card = table->findChild<Element *>(u"card"_s);
    // Even speed makes the place exact: a quarter of a second gives 25.
    moveTo(card, {100, 0}, 1).ease(QEasingCurve::Linear);
    moveTo(element, {100, 0}, 1).ease(QEasingCurve::Linear);
    Tweens::instance().pauseScene(table, true);
    run(0.5);
    EXPECT_EQ(card->place().x(), 0);
    Tweens::instance().pauseScene(table, false);
    run(0.25);
    EXPECT_NEAR(card->place().x(), 25, 1e-3);
    Tweens::instance().stopScene(table);
    run(0.5);
    EXPECT_NEAR(card->place().x(), 25, 1e-3);
    EXPECT_EQ(element->place().x(), 100);
}

TEST_F(MotionTest, StepsMayEndTheirMotionOrItsTarget)
{
    Tween again = moveTo(element, {100, 0}, 0.1);
    again.then([&] {
        log += u'x';
        // The motion starts itself again from its own last step, twice, so three runs write xxx.
        if (log.size() < 3)
            again.restart();
    });
    run(1);
    EXPECT_EQ(log, u"xxx"_s);

    const QPointer<Element> gone = create("Element { place: Qt.point(0, 0) }");
    // This step destroys the element that is being moved. The motion has to end there, without its
    // closing step and without touching the element again.
    moveTo(gone, {100, 0}, 0.1).loops(0).onLoop([=] { delete gone; }).then(note(u"never"_s));
    moveTo(element, {0, 0}, 0.1).onStart([=, this] { Tweens::instance().stopAllOf(element); });
    run(0.5);
    EXPECT_FALSE(gone);
    EXPECT_EQ(log, u"xxx"_s);
    EXPECT_EQ(element->place().x(), 100);
}

TEST_F(MotionTest, ShakesAndJumpsComeToRest)
{
    double highest = 0;
    int changes = 0;
    jumpTo(element, {100, 0}, 60, 2, 0.5);
    flip(element, 0.5, [&] {
        ++changes;
        // The face changes while the card is seen from its edge. A frame needn't fall on 90
        // exactly, hence the 7 degrees.
        EXPECT_NEAR(std::abs(element->tilt().x()), 90, 7);
    });
    shakeScaling(element, 0.5, 8, 0.5);
    for (int i = 0; i < 30; ++i) {
        frame();
        highest = std::max(highest, element->place().y());
    }
    EXPECT_NEAR(highest, 60, 2);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(element->place(), QPointF(100, 0));
    EXPECT_EQ(element->scaling(), QPointF(1, 1));
    EXPECT_EQ(element->tilt(), QPointF(0, 0));
}
