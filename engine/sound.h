#pragma once

#include "engine/voice.h"

#include <QThread>

#include <vector>

class QAudioSink;

// Plays one clip at a time: one of the program's sounds, named without its ending. What it replaces
// rings out under it.
class SoundChannel {
public:
    enum class Kind { Effects, Music };

    explicit SoundChannel(Kind kind = Kind::Effects);
    ~SoundChannel();
    Q_DISABLE_COPY_MOVE(SoundChannel)

    QString clip() const { return m_clip; }
    // Silences the channel until play(). An empty name is no clip.
    void setClip(const QString &name);

    void play(double gain = 1);
    // At once, with all that rings out.
    void stop();
    void fadeOut(double seconds);
    // After a pause it goes on where it stopped.
    void setPaused(bool paused);
    bool isPlaying() const;

private:
    friend class Mixer;

    Voice *newest();
    void makeWay();
    void removeEnded();
    void addTo(std::span<float> mix);
    void keepOnlyMusic();
    bool isHeard() const;

    const Kind m_kind;
    QString m_clip;
    std::vector<Voice> m_voices; // the last is the clip's, unless it fades
};

// What is heard of all channels together: they move on by the length of the stream. False if that is
// nothing, until one is played again.
bool mixSound(std::span<qint16> stream);

// Meanwhile all is silent and nothing moves on. Afterwards only music does, for an effect would come late.
void pauseSound(bool pause);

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
