#include "core/ui_behaviours.h"
#include "tests/stage.h"

using namespace Qt::StringLiterals;

TEST_F(StageTest, HighlightGoesOutAfterItsTime)
{
    Element *highlight = create("import Core\nBriefHighlight {}");
    run(2);
    highlight->hide();
    highlight->show();
    run(2.9);
    EXPECT_TRUE(highlight->isVisible());
    run(0.2);
    EXPECT_FALSE(highlight->isVisible());
}

TEST_F(StageTest, EffectIsGoneAfterItsTime)
{
    const QPointer<Element> effect = create("import Core\nDestroyAfterSeconds { visible: false }");
    run(10);
    ASSERT_TRUE(effect);
    effect->show();
    run(4.9);
    ASSERT_TRUE(effect);
    run(0.3);
    EXPECT_FALSE(effect);
}

TEST_F(StageTest, PanelSlidesUpAndDownHoweverFastTheClicks)
{
    Element *panel = create("import Core\n"
                            "Element { place: Qt.point(40, 0)\n"
                            "    TurningOrnament { objectName: 'ornament' } }");
    auto *ornament = find<TurningOrnament>(u"ornament"_s);
    run(0.5);
    EXPECT_NE(ornament->tilt(), QPointF());
    ornament->slidePanel();
    run(0.3);
    EXPECT_EQ(panel->place(), QPointF(40, 300));
    ornament->slidePanel();
    run(0.1);
    ornament->slidePanel();
    ornament->slidePanel();
    run(0.3);
    EXPECT_EQ(panel->place(), QPointF(40, 0));
}

TEST_F(StageTest, LinesJoinElementsInTheirColours)
{
    const Element *from = create("Element { place: Qt.point(-300, 0) }");
    const Element *to = create("Element { place: Qt.point(300, 0) }");
    auto *effect = qobject_cast<DrawLineEffect *>(
        create("import Core\nDrawLineEffect { line: Line { height: 20 } }"));
    const auto seen = [&] { return window.grabWindow().pixelColor(853, 480); };
    effect->drawLine(from, to);
    const QColor gold = seen();
    EXPECT_NE(gold, Qt::black);
    effect->drawLine(from, to, Qt::red);
    EXPECT_EQ(seen(), Qt::red);
    EXPECT_EQ(effect->childItems().size(), 2);
}
