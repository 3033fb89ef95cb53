#pragma once

#include "engine/music_reader.h"

#include <QString>

#include <algorithm>
#include <memory>
#include <span>

constexpr int SoundRate = 32000;

// Goes up to full or down to silence. The ear takes its square for an even way.
class Level {
public:
    // Too short to be heard, long enough for a wave that is cut not to click.
    static constexpr double Softly = 0.004;

    explicit Level(float value) : m_value(value) {}
    void rise(double seconds) { m_step = 1 / float(seconds * SoundRate); }
    void fall(double seconds) { m_step = -1 / float(seconds * SoundRate); }
    float next()
    {
        m_value = std::clamp(m_value + m_step, 0.0F, 1.0F);
        return m_value * m_value;
    }
    bool isSilent() const { return m_value == 0; }

private:
    float m_value;
    float m_step = 0;
};

// A clip that sounds: an effect once, music round and round. It reads on while it fades.
class Voice {
public:
    static Voice effect(const QString &clip, double gain);
    static Voice music(const QString &clip, double gain);

    double heardSeconds() const { return double(m_heard) / SoundRate; }
    void setPaused(bool paused);
    // Leaves no trace if it hasn't been heard yet.
    void fadeOut(double seconds);

    bool isPlaying() const { return m_state == State::Playing; }
    bool isFading() const { return m_state == State::Fading; }
    bool isHeard() const { return m_state != State::Paused || !m_level.isSilent(); }
    bool isOver() const { return m_isAtEnd || (isFading() && m_level.isSilent()); }

    void addTo(std::span<float> mix);

private:
    enum class State { Playing, Paused, Fading };

    Voice(double gain, Level level) : m_gain(float(gain)), m_level(level) {}
    void readSample();

    std::unique_ptr<MusicReader> m_music;
    QByteArrayView m_samples; // read, but not yet heard
    qint64 m_heard = 0;
    bool m_isAtEnd = false;
    State m_state = State::Playing;
    float m_sample = 0;
    float m_gain;
    Level m_level;
};
