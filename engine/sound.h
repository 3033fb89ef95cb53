#pragma once

#include <QByteArray>
#include <QString>
#include <QThread>

#include <span>

class QAudioSink;

// Plays one clip at a time. A clip is a WAV file of the program (16 bits, one channel), named
// without its ending.
class SoundChannel {
public:
    enum class AtEnd { Stop, Repeat };

    explicit SoundChannel(AtEnd atEnd = AtEnd::Stop);
    ~SoundChannel();
    Q_DISABLE_COPY_MOVE(SoundChannel)

    QString clip() const { return m_clip; }
    // Silences the channel until play(). An empty name is no clip.
    void setClip(const QString &name);

    void play(double gain = 1);
    void stop();
    void fadeOut(double seconds);
    // After a pause it goes on where it stopped.
    void setPaused(bool paused);
    bool isPlaying() const;

private:
    friend bool mixSound(std::span<qint16> stream);
    enum class State { Stopped, Paused, Playing };

    void change(State state);
    bool isHeard() const { return m_state == State::Playing || m_stepLeft > 0; }
    float sample() const;
    float nextSample();

    const AtEnd m_atEnd;
    QString m_clip;
    QByteArray m_file;
    qsizetype m_position = 0;
    float m_gain = 1;
    float m_fading = 0; // of the gain, with each sample
    State m_state = State::Stopped;
    float m_last = 0;
    float m_step = 0;
    float m_stepLeft = 0;
};

// What is heard of all channels together: they move on by the length of the stream. False if that is
// nothing, until one is played again.
constexpr int SoundRate = 32000;
bool mixSound(std::span<qint16> stream);

// Lets the channels be heard. The device is opened by the first sound; without one they play on
// in silence. It rests while nothing plays. Its own thread keeps the music steady while a scene is loaded.
class Speakers : public QThread {
public:
    Speakers();
    ~Speakers() override;

    void wake();

protected:
    void run() override;

private:
    void setSink(QAudioSink *sink);

    QAudioSink *m_sink = nullptr;
};
