#pragma once

#include "engine/sound.h"

#include <QStringList>

// Plays every sound of the game by the name of its clip. On each channel the last one makes way for
// the newest, also for a name that is not on the channel's list, which is silence.
class SoundManager {
public:
    static SoundManager &instance();

    // Its number, by which it can fade.
    int playUISound(const QString &clip, double gain = 1);
    void playUISound(int position);
    // Unless another one has taken its place.
    void fadeUISound(int number, double seconds);
    void playEffectSound(const QString &clip);
    void playBackgroundSound(const QString &clip);
    void pauseBackgroundSound(bool pause);
    // A suggestion, or else an effect.
    void playGameplaySound(const QString &clip);
    void playSuggestion(int position);
    void playParallaxEffect(const QString &clip);

    // The sound switch. Music that already plays is left to the other one.
    bool isSoundOn() const { return m_isSoundOn; }
    void setSoundOn(bool on);
    bool isMusicOn() const { return m_isMusicOn; }
    void setMusicOn(bool on);

    SoundChannel ui;
    SoundChannel effects;
    SoundChannel gameplay;
    SoundChannel parallax;
    SoundChannel background{SoundChannel::Kind::Music};

    QStringList uiClips;
    QStringList effectClips;
    QStringList backgroundClips;
    // No scene has clips of its own for these two yet.
    QStringList suggestionClips;
    QStringList parallaxClips;

private:
    SoundManager();

    int m_uiSounds = 0;
    bool m_isSoundOn = true;
    bool m_isMusicOn = true;
};
