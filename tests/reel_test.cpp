/*
 * Steps a reel by hand through frames of four lengths and checks that it comes to rest on the
 * faces it was given, then checks which cells a pay line covers and which of them light up.
 */
#include "core/reel.h"
#include "slots/machine/pay_lines.h"
#include "tests/stage.h"

using namespace Qt::StringLiterals;

TEST_F(StageTest, ReelEndsOnWhatItIsToldInWhateverFrames)
{
    auto *reel = qobject_cast<Reel *>(
        create("import Core\nReel { width: 100; height: 300; rows: 3; speed: 2500 }"));
    reel->setFaces({u"x"_s, u"y"_s});
    int stops = 0;
    QObject::connect(reel, &Reel::stopped, [&] { ++stops; });
    for (const double frame : {0.016, 0.05, 0.25, 0.11}) {
        const QString mark = QString::number(frame);
        reel->spin();
        for (int i = 0; i < 9; ++i)
            FrameClock::instance().advance(frame);
        EXPECT_TRUE(reel->isSpinning());
        // Each round names faces of its own, such as a0.05, so a cell left over from the round
        // before would be noticed.
        reel->stopOn({u"a"_s + mark, u"b"_s + mark, u"c"_s + mark});
        for (int i = 0; reel->isSpinning() && i < 100; ++i)
            FrameClock::instance().advance(frame);
        run(0.3);
        for (int row = 0; row < 3; ++row) {
            // The top row in view is the cell at index 1, which has to stand at y 0.
            const Picture *cell = reel->cells()[row + 1];
            EXPECT_EQ(cell->source(), QString(QChar(u'a' + row)) + mark);
            EXPECT_EQ(cell->mapToItem(reel, QPointF()), QPointF(0, 100 * row));
        }
    }
    EXPECT_EQ(stops, 4);
}

TEST(PayLinesTest, LightWhatWonWhereverItStandsOnTheLine)
{
    const QList<int> symbols{1, 2, 3, 4, 5, 6, 2, 1, 1, 7, 8, 2, 2, 3, 4};
    // Cells are counted down each column of three, so rows 1, 2, 3, 2, 1 give 0, 3+1, 6+2, 9+1 and
    // 12+0. Symbol 2 also stands at 1, 6 and 11, but off this line, so only 12 is lit.
    const auto win = winOn(twentyLines, 11, 2, symbols); // 12321
    ASSERT_TRUE(win);
    EXPECT_EQ(win->cells, (QList{0, 4, 8, 10, 12}));
    EXPECT_EQ(win->lit, QList{12});
    EXPECT_FALSE(winOn(twentyLines, 20, 2, symbols));
    EXPECT_FALSE(winOn(twentyLines, -1, 2, symbols));
}
