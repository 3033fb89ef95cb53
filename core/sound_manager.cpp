#include "core/sound_manager.h"

#include "engine/button.h"

#include <QGuiApplication>

using namespace Qt::StringLiterals;

static void put(const QString &clip, const QStringList &known, SoundChannel &channel)
{
    channel.setClip(known.contains(clip) ? clip : QString());
}

SoundManager &SoundManager::instance()
{
    static SoundManager manager;
    return manager;
}

SoundManager::SoundManager()
    : uiClips{u"button_click"_s, u"spin"_s, u"big_win_1"_s, u"big_win_2"_s, u"big_win_3"_s,
              u"card_start"_s, u"card_drop"_s, u"join_table"_s, u"door_close"_s, u"bet"_s,
              u"raise"_s, u"ready"_s, u"set_turn"_s, u"start_match"_s, u"win"_s, u"lost"_s,
              u"phom_win"_s, u"taxiu_shake"_s, u"open_bowl"_s, u"congratulations"_s,
              u"mnp_spin_auto"_s, u"sl7_click"_s, u"sl7_miss"_s},
      effectClips{u"phom_win"_s, u"win"_s, u"lost"_s, u"missed"_s, u"win_1"_s, u"win_2"_s,
                  u"win_3"_s, u"win_line_1"_s, u"win_line_2"_s, u"win_line_3"_s,
                  u"win_line_4"_s, u"win_line_5"_s, u"CountDown"_s},
      backgroundClips{u"background"_s, u"background_1"_s, u"background_2"_s, u"background_3"_s}
{
    Q_INIT_RESOURCE(sounds);
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, [](Qt::ApplicationState state) {
        pauseSound(state == Qt::ApplicationHidden || state == Qt::ApplicationSuspended);
    });
    Button::playSound = [this](const QString &clip) { playUISound(clip); };
}

int SoundManager::playUISound(const QString &clip, double gain)
{
    put(clip, uiClips, ui);
    if (m_isSoundOn)
        ui.play(gain);
    return ++m_uiSounds;
}

void SoundManager::playUISound(int position)
{
    if (m_isSoundOn && position >= 0 && position < uiClips.size())
        playUISound(uiClips[position]);
}

void SoundManager::fadeUISound(int number, double seconds)
{
    if (number == m_uiSounds)
        ui.fadeOut(seconds);
}

void SoundManager::playEffectSound(const QString &clip)
{
    put(clip, effectClips, effects);
    if (m_isSoundOn)
        effects.play();
}

void SoundManager::playBackgroundSound(const QString &clip)
{
    put(clip, backgroundClips, background);
    if (m_isSoundOn && m_isMusicOn)
        background.play();
}

void SoundManager::pauseBackgroundSound(bool pause)
{
    if (m_isSoundOn)
        background.setPaused(pause);
}

void SoundManager::playGameplaySound(const QString &clip)
{
    put(clip, suggestionClips, gameplay);
    put(clip, effectClips, effects);
    if (m_isSoundOn)
        (suggestionClips.contains(clip) ? gameplay : effects).play();
}

void SoundManager::playSuggestion(int position)
{
    if (!m_isSoundOn)
        return;
    if (position < 0 || position >= suggestionClips.size()) {
        qCritical("Out of list suggestion");
        return;
    }
    gameplay.setClip(suggestionClips[position]);
    gameplay.play();
}

void SoundManager::playParallaxEffect(const QString &clip)
{
    if (!m_isSoundOn || !parallaxClips.contains(clip))
        return;
    parallax.setClip(clip);
    parallax.play();
}

void SoundManager::setSoundOn(bool on)
{
    m_isSoundOn = on;
    if (on)
        return;
    for (SoundChannel *channel : {&ui, &effects, &gameplay, &parallax})
        channel->stop();
}

void SoundManager::setMusicOn(bool on)
{
    m_isMusicOn = on;
    if (on)
        background.play();
    else
        background.stop();
}
