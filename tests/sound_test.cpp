#include "core/sound_manager.h"
#include "tests/stage.h"

#include <QFile>
#include <QGuiApplication>
#include <QtEndian>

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
        listen(1);
    }

    static std::vector<qint16> listen(double seconds)
    {
        std::vector<qint16> heard(size_t(std::lround(seconds * SoundRate)));
        mixSound(heard);
        return heard;
    }

    std::vector<qint16> alone(const QString &clip)
    {
        sounds.playUISound(clip);
        return listen(6);
    }

    // The last page of an Ogg file begins with the number of samples up to its end.
    static double lengthOfMusic(const QString &clip)
    {
        QFile file(u":/sounds/%1.ogg"_s.arg(clip));
        EXPECT_TRUE(file.open(QFile::ReadOnly));
        const QByteArray pages = file.readAll();
        const char *last = pages.constData() + pages.lastIndexOf("OggS");
        return double(qFromLittleEndian<qint64>(last + 6)) / SoundRate;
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

TEST_F(SoundTest, MusicBeginsAndGoesRoundWithoutAClick)
{
    for (const QString &clip : sounds.backgroundClips) {
        sounds.playBackgroundSound(clip);
        std::vector<qint16> heard = listen(lengthOfMusic(clip) - 0.002);
        EXPECT_NEAR(heard[0], 0, 30) << clip.toStdString();
        EXPECT_GT(loudest(heard), 3000) << clip.toStdString();
        heard = listen(0.004);
        int step = 0;
        for (size_t i = 1; i < heard.size(); ++i)
            step = std::max(step, std::abs(heard[i] - heard[i - 1]));
        EXPECT_LT(step, 250) << clip.toStdString();
        EXPECT_TRUE(sounds.background.isPlaying());
        sounds.playBackgroundSound(QString());
        EXPECT_GT(loudest(listen(0.4)), 0) << "it fades";
        listen(0.1);
        EXPECT_EQ(loudest(listen(0.1)), 0);
    }
}

TEST_F(SoundTest, WhatIsReplacedRingsOutUnderWhatFollows)
{
    const std::vector<qint16> fanfare = alone(u"congratulations"_s);
    const std::vector<qint16> click = alone(u"button_click"_s);
    const auto at = [](double seconds) { return size_t(seconds * SoundRate); };
    const struct {
        double after;
        double seconds;
    } cases[]{{0.5, 1}, {0.05, 0.004}, {0, 0}};
    for (const auto &[after, seconds] : cases) {
        sounds.playUISound(u"congratulations"_s);
        listen(after);
        sounds.playUISound(u"button_click"_s);
        std::vector<qint16> rest = listen(2);
        for (size_t i = 0; i < rest.size(); ++i)
            rest[i] = qint16(rest[i] - click[i]);
        for (const double share : {0.0, 0.25, 0.5, 0.75}) {
            const size_t i = at(seconds * share);
            const double left = seconds > 0 ? (1 - share) * (1 - share) : 0;
            const int whole = fanfare[at(after) + i];
            EXPECT_NEAR(rest[i], whole * left, 2 + std::abs(whole) * 0.02) << after << ' ' << share;
        }
        rest.erase(rest.begin(), rest.begin() + qsizetype(at(seconds)));
        EXPECT_LE(loudest(rest), 1) << after;
    }
}

TEST_F(SoundTest, TheSwitchAlsoEndsWhatRingsOutAndThePlayersAbsenceAllButMusic)
{
    constexpr double Softened = 0.005;
    sounds.playBackgroundSound(u"background"_s);
    listen(1 + Softened);
    const std::vector<qint16> music = listen(1);
    const auto playAll = [this] {
        sounds.playBackgroundSound(QString());
        listen(0.6);
        sounds.playBackgroundSound(u"background"_s);
        listen(0.5);
        sounds.playUISound(u"congratulations"_s);
        listen(0.3);
        sounds.playUISound(u"big_win_1"_s);
        sounds.playEffectSound(u"win"_s);
        listen(0.2);
    };
    playAll();
    sounds.setSoundOn(false);
    listen(Softened);
    EXPECT_EQ(listen(1), music);

    sounds.setSoundOn(true);
    playAll();
    for (const Qt::ApplicationState away : {Qt::ApplicationHidden, Qt::ApplicationSuspended}) {
        Q_EMIT qGuiApp->applicationStateChanged(away);
        listen(Softened);
        sounds.playUISound(u"bet"_s);
        EXPECT_FALSE(mixSound({})) << "the speakers may rest";
        EXPECT_EQ(loudest(listen(1)), 0);
    }
    Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationInactive); // a message lies over the game
    listen(Softened);
    EXPECT_EQ(listen(1), music);

    Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationHidden);
    sounds.playBackgroundSound(u"background"_s); // another scene has opened
    Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    listen(1 + Softened);
    EXPECT_EQ(listen(1), music);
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
    listen(1);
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
    const int replaced = sounds.playUISound(u"congratulations"_s);
    const int newest = sounds.playUISound(u"congratulations"_s, 0.25);
    EXPECT_NEAR(loudest(listen(1)), loud / 4, 5);
    sounds.fadeUISound(replaced, 0.2);
    EXPECT_TRUE(sounds.ui.isPlaying()) << "another game has asked for the same";
    sounds.fadeUISound(newest, 0.2);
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
