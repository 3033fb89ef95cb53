#include "engine/voice.h"

#include <QResource>
#include <QtEndian>

// It lies in the program, so what it holds stays.
static QByteArrayView file(const QString &name)
{
    const QResource file(QStringLiteral(":/sounds/") + name);
    return {file.data(), qsizetype(file.size())};
}

Voice Voice::effect(const QString &clip, double gain)
{
    constexpr int Header = 44;
    Voice voice(gain, Level(1)); // it begins with silence
    voice.m_samples = file(clip + QStringLiteral(".wav")).sliced(Header);
    return voice;
}

Voice Voice::music(const QString &clip, double gain)
{
    Voice voice(gain, Level(0));
    voice.m_music = std::make_unique<MusicReader>(file(clip + QStringLiteral(".ogg")));
    voice.m_level.rise(Level::Softly);
    return voice;
}

void Voice::setPaused(bool paused)
{
    if (m_state != (paused ? State::Playing : State::Paused))
        return;
    m_state = paused ? State::Paused : State::Playing;
    if (paused)
        m_level.fall(Level::Softly);
    else
        m_level.rise(Level::Softly);
}

void Voice::fadeOut(double seconds)
{
    m_state = State::Fading;
    m_level.fall(seconds);
    if (m_heard == 0)
        m_level = Level(0);
}

void Voice::readSample()
{
    if (m_samples.isEmpty() && m_music)
        m_samples = m_music->read();
    m_isAtEnd = m_samples.isEmpty();
    if (m_isAtEnd)
        return;
    m_sample = m_gain * qFromLittleEndian<qint16>(m_samples.data());
    m_samples = m_samples.sliced(sizeof(qint16));
    ++m_heard;
}

void Voice::addTo(std::span<float> mix)
{
    for (float &sum : mix) {
        if (m_state != State::Paused) // then its last sample fades away
            readSample();
        if (isOver())
            return;
        sum += m_sample * m_level.next();
    }
}
