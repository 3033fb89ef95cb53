#pragma once

#include "engine/sound.h"

#include <QStringList>

// Plays every sound of the game by the name of its clip. On each channel only the newest is heard;
// a name that is not on the channel's list silences it.
class SoundManager {
public:
    static SoundManager &instance();

    void playUISound(const QString &clip);
    void playUISound(int position);
    void playEffectSound(const QString &clip);
    void playBackgroundSound(const QString &clip);
    void pauseBackgroundSound(bool pause);
    // A suggestion, or else an effect.
    void playGameplaySound(const QString &clip);
    void playSuggestion(int position);
    void playParralaxEffect(const QString &clip);

    // The sound switch. Music that already plays is left to the other one.
    bool isEnableMusic() const { return m_isEnableMusic; }
    void setEnableMusic(bool on);
    bool isEnableBGM() const { return m_isEnableBGM; }
    void setEnableBGM(bool on);

    SoundChannel uiSoundSource;
    SoundChannel effectSoundSource;
    SoundChannel gameplaySoundSource;
    SoundChannel parralaxEffect;
    SoundChannel backgroundSoundSource{SoundChannel::AtEnd::Repeat};

    QStringList listUISnd;
    QStringList listEffectSnd;
    QStringList listBackgroundSnd;
    // No scene has clips of its own for these two yet.
    QStringList listSuggestionSnd;
    QStringList listParralaxEffect;

private:
    SoundManager();

    bool m_isEnableMusic = true;
    bool m_isEnableBGM = true;
};
