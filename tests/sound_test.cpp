#include "core/sound_manager.h"
#include "tests/stage.h"

#include <QFileInfo>

using namespace Qt::StringLiterals;

namespace {

struct SoundTest : StageTest {
    SoundManager &sounds = SoundManager::instance();

    SoundTest()
    {
        sounds.setSoundOn(true);
        sounds.setMusicOn(true);
        sounds.playUISound(QString());
        sounds.playBackgroundSound(QString());
        listen(0.1);
    }

    static std::vector<qint16> listen(double seconds)
    {
        std::vector<qint16> heard(size_t(seconds * SoundRate));
        mixSound(heard);
        return heard;
    }

    static int loudest(const std::vector<qint16> &heard)
    {
        const auto [least, most] = std::minmax_element(heard.begin(), heard.end());
        return std::max(-*least, int(*most));
    }
};

} // namespace

TEST_F(SoundTest, EveryClipIsHeardAndEnds)
{
    for (const QString &clip : sounds.uiClips + sounds.effectClips) {
        SoundChannel channel;
        channel.setClip(clip);
        channel.play();
        EXPECT_TRUE(mixSound({}));
        const std::vector<qint16> heard = listen(6);
        EXPECT_GT(loudest(heard), 3000) << clip.toStdString();
        EXPECT_LT(loudest(heard), 26000) << clip.toStdString();
        EXPECT_FALSE(channel.isPlaying()) << clip.toStdString();
        EXPECT_FALSE(mixSound({})) << "the speakers may rest";
    }
}

TEST_F(SoundTest, MusicGoesRoundWithoutAClick)
{
    for (const QString &clip : sounds.backgroundClips) {
        sounds.playBackgroundSound(clip);
        const QFileInfo file(u":/sounds/%1.wav"_s.arg(clip));
        const double length = double(file.size()) / sizeof(qint16) / SoundRate;
        EXPECT_GT(loudest(listen(length - 0.002)), 3000) << clip.toStdString();
        const std::vector<qint16> seam = listen(0.002);
        int step = 0;
        for (size_t i = 1; i < seam.size(); ++i)
            step = std::max(step, std::abs(seam[i] - seam[i - 1]));
        EXPECT_LT(step, 250) << clip.toStdString();
        EXPECT_TRUE(sounds.background.isPlaying());
    }
}

TEST_F(SoundTest, ChannelsKeepToTheirListsAndTheSoundSwitch)
{
    sounds.playUISound(u"bet"_s);
    sounds.playUISound(u"win"_s);
    EXPECT_EQ(sounds.ui.clip(), u"win"_s);
    EXPECT_TRUE(sounds.ui.isPlaying());
    sounds.playUISound(-1);
    sounds.playUISound(1000);
    EXPECT_EQ(sounds.ui.clip(), u"win"_s);
    sounds.playUISound(u"missed"_s); // an effect
    EXPECT_FALSE(sounds.ui.isPlaying());
    listen(0.1);
    EXPECT_EQ(loudest(listen(0.1)), 0);

    sounds.suggestionClips = {u"ready"_s};
    sounds.playSuggestion(0);
    sounds.playSuggestion(1);
    EXPECT_EQ(sounds.gameplay.clip(), u"ready"_s);
    EXPECT_TRUE(sounds.gameplay.isPlaying());
    sounds.playGameplaySound(u"missed"_s);
    EXPECT_FALSE(sounds.gameplay.isPlaying());
    EXPECT_TRUE(sounds.effects.isPlaying());
    sounds.playBackgroundSound(u"background"_s);
    sounds.setSoundOn(false);
    EXPECT_FALSE(sounds.effects.isPlaying());
    EXPECT_TRUE(sounds.background.isPlaying());
    sounds.playUISound(u"bet"_s);
    sounds.playBackgroundSound(u"background_1"_s);
    sounds.setSoundOn(true);
    EXPECT_EQ(sounds.ui.clip(), u"bet"_s);
    EXPECT_FALSE(sounds.ui.isPlaying());
    EXPECT_FALSE(sounds.background.isPlaying());
}

TEST_F(SoundTest, MusicFollowsItsOwnSwitchAndStaysSilentWithoutAName)
{
    sounds.setMusicOn(false);
    sounds.playBackgroundSound(u"background_2"_s);
    EXPECT_FALSE(sounds.background.isPlaying());
    sounds.setSoundOn(false);
    sounds.setMusicOn(true);
    EXPECT_TRUE(sounds.background.isPlaying());
    sounds.playBackgroundSound(QString());
    sounds.setMusicOn(true);
    EXPECT_FALSE(sounds.background.isPlaying());
}

TEST_F(SoundTest, PausedMusicGoesOnWhereItStopped)
{
    constexpr double Softened = 0.05; // a cut fades for a moment
    sounds.playBackgroundSound(u"background"_s);
    listen(1 + Softened);
    const std::vector<qint16> unbroken = listen(0.5);
    sounds.playBackgroundSound(u"background"_s);
    listen(1);
    sounds.pauseBackgroundSound(true);
    listen(Softened);
    EXPECT_EQ(loudest(listen(1)), 0);
    sounds.setSoundOn(false);
    sounds.pauseBackgroundSound(false);
    EXPECT_FALSE(sounds.background.isPlaying());
    sounds.setSoundOn(true);
    sounds.pauseBackgroundSound(false);
    listen(Softened);
    EXPECT_EQ(listen(0.5), unbroken);
}

TEST_F(SoundTest, AClipPlaysMoreQuietlyOrFadesIfItIsStillHeard)
{
    sounds.playUISound(u"congratulations"_s);
    const int loud = loudest(listen(1));
    sounds.playUISound(QString());
    listen(2);
    sounds.playUISound(u"congratulations"_s, 0.25);
    EXPECT_NEAR(loudest(listen(1)), loud / 4, 5);
    sounds.fadeUISound(u"spin"_s, 0.2);
    EXPECT_TRUE(sounds.ui.isPlaying());
    sounds.fadeUISound(u"congratulations"_s, 0.2);
    EXPECT_FALSE(sounds.ui.isPlaying());
    EXPECT_GT(loudest(listen(0.15)), 0);
    listen(0.06);
    EXPECT_EQ(loudest(listen(0.5)), 0);
}

TEST_F(SoundTest, ButtonsAreHeard)
{
    click(create("Button { text: 'Bàn chơi' }"));
    EXPECT_EQ(sounds.ui.clip(), u"button_click"_s);
    EXPECT_TRUE(sounds.ui.isPlaying());
    click(create("Button { text: 'Quay'; sound: 'spin' }"));
    EXPECT_EQ(sounds.ui.clip(), u"spin"_s);
}
