#include "core/sound_manager.h"

#include "engine/button.h"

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
    : listUISnd{u"button_click"_s, u"spin"_s, u"big_win_1"_s, u"big_win_2"_s, u"big_win_3"_s,
                u"card_start"_s, u"card_drop"_s, u"join_table"_s, u"door_close"_s, u"bet"_s,
                u"raise"_s, u"ready"_s, u"set_turn"_s, u"start_match"_s, u"win"_s, u"lost"_s,
                u"phom_win"_s, u"taxiu_shake"_s, u"open_bowl"_s, u"congratulations"_s,
                u"mnp_spin_auto"_s, u"sl7_click"_s, u"sl7_miss"_s},
      listEffectSnd{u"phom_win"_s, u"win"_s, u"lost"_s, u"missed"_s, u"win_1"_s, u"win_2"_s,
                    u"win_3"_s, u"win_line_1"_s, u"win_line_2"_s, u"win_line_3"_s,
                    u"win_line_4"_s, u"win_line_5"_s, u"CountDown"_s},
      listBackgroundSnd{u"background"_s, u"background_1"_s, u"background_2"_s, u"background_3"_s}
{
    Q_INIT_RESOURCE(sounds);
    Button::playSound = [this](const QString &clip) { playUISound(clip); };
}

void SoundManager::playUISound(const QString &clip)
{
    put(clip, listUISnd, uiSoundSource);
    if (m_isEnableMusic)
        uiSoundSource.play();
}

void SoundManager::playUISound(int position)
{
    if (m_isEnableMusic && position >= 0 && position < listUISnd.size())
        playUISound(listUISnd[position]);
}

void SoundManager::playEffectSound(const QString &clip)
{
    put(clip, listEffectSnd, effectSoundSource);
    if (m_isEnableMusic)
        effectSoundSource.play();
}

void SoundManager::playBackgroundSound(const QString &clip)
{
    put(clip, listBackgroundSnd, backgroundSoundSource);
    if (m_isEnableMusic && m_isEnableBGM)
        backgroundSoundSource.play();
}

void SoundManager::pauseBackgroundSound(bool pause)
{
    if (m_isEnableMusic)
        backgroundSoundSource.setPaused(pause);
}

void SoundManager::playGameplaySound(const QString &clip)
{
    put(clip, listSuggestionSnd, gameplaySoundSource);
    put(clip, listEffectSnd, effectSoundSource);
    if (m_isEnableMusic)
        (listSuggestionSnd.contains(clip) ? gameplaySoundSource : effectSoundSource).play();
}

void SoundManager::playSuggestion(int position)
{
    if (!m_isEnableMusic)
        return;
    if (position < 0 || position >= listSuggestionSnd.size()) {
        qCritical("Out of list suggestion");
        return;
    }
    gameplaySoundSource.setClip(listSuggestionSnd[position]);
    gameplaySoundSource.play();
}

void SoundManager::playParralaxEffect(const QString &clip)
{
    if (!m_isEnableMusic || !listParralaxEffect.contains(clip))
        return;
    parralaxEffect.setClip(clip);
    parralaxEffect.play();
}

void SoundManager::setEnableMusic(bool on)
{
    m_isEnableMusic = on;
    if (on)
        return;
    for (SoundChannel *channel :
         {&uiSoundSource, &effectSoundSource, &gameplaySoundSource, &parralaxEffect})
        channel->stop();
}

void SoundManager::setEnableBGM(bool on)
{
    m_isEnableBGM = on;
    if (on)
        backgroundSoundSource.play();
    else
        backgroundSoundSource.stop();
}
