/*
 * Looks at particles in the test window: one test reads single pixels to follow a particle, the
 * other only takes a picture of coins, sparkles and confetti over a backdrop. The first changes
 * the time scale of the shared FrameClock and has to set it back.
 */
#include "core/particles.h"
#include "tests/stage.h"

#include <QDir>

using namespace Qt::StringLiterals;

TEST_F(StageTest, ParticlesShowTheFramesOfTheirPictureWhereTheyFly)
{
    // A white frame, then a red one.
    QImage sheet(200, 100, QImage::Format_RGB32);
    sheet.fill(Qt::white);
    for (int x = 100; x < 200; ++x) {
        for (int y = 0; y < 100; ++y)
            sheet.setPixelColor(x, y, Qt::red);
    }
    const QString file = QDir::home().filePath(u"sheet.png"_s);
    ASSERT_TRUE(sheet.save(file));
    auto *effect = qobject_cast<Particles *>(
        create("import Core\n"
               "Particles { x: 300; y: 500; frames: 2; lifetime: 100; gravity: -2; size: 100 }"));
    effect->setProperty("source", file);
    const auto seen = [&](int y) { return window.grabWindow().pixelColor(300, y); };

    // The particle has to fly even while the scaled time stands still.
    FrameClock::instance().setTimeScale(0);
    effect->burst(1);
    frame();
    EXPECT_EQ(seen(500), Qt::white);
    run(20);
    // With gravity -2 it rises by half of 2 times 20 squared, which is 400: from 500 to 100. It
    // has lived 20 of its 100, so it still shows the white first frame.
    EXPECT_EQ(seen(100), Qt::white);
    EXPECT_EQ(seen(500), Qt::black);
    FrameClock::instance().setTimeScale(1);
}

TEST_F(StageTest, WinsRainCoinsAndConfetti)
{
    create("import Core\n"
           "WindowFill { Picture { anchors.fill: parent; source: 'qrc:/Engine/art/backdrop.svg' }\n"
           "    CoinRain { width: parent.width; y: -80 }\n"
           "    Sparkles { x: 560; y: 200; width: 600; height: 200 }\n"
           "    Confetti { objectName: 'confetti'; x: 853; y: 900 } }");
    run(1.5);
    find<Particles>(u"confetti"_s)->burst(80);
    run(0.8);
    picture(u"particles"_s);
}
