#include "engine/sound.h"

#include <QAudioDevice>
#include <QAudioSink>
#include <QMediaDevices>

#include <algorithm>
#include <mutex>

// The game changes the channels while the thread of the speakers reads them.
class Mixer {
public:
    static Mixer &instance();

    std::mutex mutex;
    std::vector<SoundChannel *> channels;
    bool isPaused = false;

    void setPaused(bool paused);
    void mix(std::span<qint16> stream);
    bool isHeard() const;
    void wakeSpeakers() const;

private:
    std::vector<float> m_sums;
    float m_last = 0;
    Level m_level{1};
};

namespace {

Speakers *speakers = nullptr;

class MixedStream : public QIODevice {
public:
    explicit MixedStream(QAudioSink *sink) : m_sink(sink) { open(ReadOnly | Unbuffered); }
    bool isSequential() const override { return true; }

protected:
    qint64 readData(char *data, qint64 size) override
    {
        const size_t samples = size_t(size) / sizeof(qint16);
        const bool isHeard = mixSound({reinterpret_cast<qint16 *>(data), samples});
        m_silence = isHeard ? 0 : m_silence + samples;
        if (m_silence >= SoundRate) {
            m_silence = 0;
            const auto rest = [sink = m_sink] {
                if (!mixSound({})) // and what begins just now wakes it behind this
                    sink->suspend();
            };
            QMetaObject::invokeMethod(m_sink, rest, Qt::QueuedConnection);
        }
        return qint64(samples * sizeof(qint16));
    }
    qint64 writeData(const char *, qint64) override { return -1; }

private:
    QAudioSink *m_sink;
    size_t m_silence = 0;
};

} // namespace

SoundChannel::SoundChannel(Kind kind) : m_kind(kind)
{
    const std::lock_guard lock(Mixer::instance().mutex);
    Mixer::instance().channels.push_back(this);
}

SoundChannel::~SoundChannel()
{
    const std::lock_guard lock(Mixer::instance().mutex);
    std::erase(Mixer::instance().channels, this);
}

void SoundChannel::setClip(const QString &name)
{
    m_clip = name;
    const std::lock_guard lock(Mixer::instance().mutex);
    makeWay();
}

void SoundChannel::play(double gain)
{
    if (m_clip.isEmpty())
        return;
    Voice voice = m_kind == Kind::Music ? Voice::music(m_clip, gain) : Voice::effect(m_clip, gain);
    const std::lock_guard lock(Mixer::instance().mutex);
    makeWay();
    m_voices.push_back(std::move(voice));
    Mixer::instance().wakeSpeakers();
}

void SoundChannel::stop()
{
    const std::lock_guard lock(Mixer::instance().mutex);
    for (Voice &voice : m_voices)
        voice.fadeOut(Level::Softly);
}

void SoundChannel::fadeOut(double seconds)
{
    const std::lock_guard lock(Mixer::instance().mutex);
    if (Voice *voice = newest())
        voice->fadeOut(seconds);
}

void SoundChannel::setPaused(bool paused)
{
    const std::lock_guard lock(Mixer::instance().mutex);
    if (Voice *voice = newest())
        voice->setPaused(paused);
    Mixer::instance().wakeSpeakers(); // they may rest since the pause began
}

bool SoundChannel::isPlaying() const
{
    const std::lock_guard lock(Mixer::instance().mutex);
    return !m_voices.empty() && m_voices.back().isPlaying();
}

Voice *SoundChannel::newest()
{
    return m_voices.empty() || m_voices.back().isFading() ? nullptr : &m_voices.back();
}

// What is replaced so soon was hardly meant to be heard. Without speakers nothing is, and all of it goes.
void SoundChannel::makeWay()
{
    constexpr double Soon = 0.1;
    const double usual = m_kind == Kind::Music ? 0.5 : 1;
    if (Voice *voice = newest())
        voice->fadeOut(voice->heardSeconds() < Soon ? Level::Softly : usual);
    removeEnded();
}

void SoundChannel::removeEnded()
{
    std::erase_if(m_voices, [](const Voice &voice) { return voice.isOver(); });
}

void SoundChannel::addTo(std::span<float> mix)
{
    for (Voice &voice : m_voices)
        voice.addTo(mix);
    removeEnded();
}

void SoundChannel::keepOnlyMusic()
{
    std::erase_if(m_voices, [this](const Voice &voice) {
        return m_kind == Kind::Effects || voice.isFading();
    });
}

bool SoundChannel::isHeard() const
{
    return std::ranges::any_of(m_voices, &Voice::isHeard);
}

Mixer &Mixer::instance()
{
    static Mixer mixer;
    return mixer;
}

void Mixer::setPaused(bool paused)
{
    if (isPaused == paused)
        return;
    isPaused = paused;
    if (paused) {
        m_level.fall(Level::Softly);
        return;
    }
    m_level.rise(Level::Softly);
    for (SoundChannel *channel : channels)
        channel->keepOnlyMusic();
    wakeSpeakers();
}

void Mixer::mix(std::span<qint16> stream)
{
    m_sums.assign(stream.size(), isPaused ? m_last : 0);
    if (!isPaused) {
        for (SoundChannel *channel : channels)
            channel->addTo(m_sums);
    }
    if (!stream.empty())
        m_last = m_sums.back();
    std::ranges::transform(m_sums, stream.begin(), [this](float sum) {
        return qint16(std::clamp(sum * m_level.next(), -32768.0F, 32767.0F));
    });
}

bool Mixer::isHeard() const
{
    return !isPaused && std::ranges::any_of(channels, &SoundChannel::isHeard);
}

void Mixer::wakeSpeakers() const
{
    if (speakers && isHeard())
        speakers->wake();
}

bool mixSound(std::span<qint16> stream)
{
    const std::lock_guard lock(Mixer::instance().mutex);
    Mixer::instance().mix(stream);
    return Mixer::instance().isHeard();
}

void pauseSound(bool pause)
{
    const std::lock_guard lock(Mixer::instance().mutex);
    Mixer::instance().setPaused(pause);
}

Speakers::Speakers()
{
    speakers = this;
}

Speakers::~Speakers()
{
    speakers = nullptr;
    quit();
    wait();
}

// While the channels are locked.
void Speakers::wake()
{
    start();
    if (m_sink)
        QMetaObject::invokeMethod(m_sink, &QAudioSink::resume, Qt::QueuedConnection);
}

void Speakers::setSink(QAudioSink *sink)
{
    const std::lock_guard lock(Mixer::instance().mutex);
    m_sink = sink;
}

void Speakers::run()
{
    const QAudioDevice device = QMediaDevices::defaultAudioOutput();
    if (device.isNull())
        return;
    QAudioFormat format;
    format.setSampleRate(SoundRate);
    format.setChannelCount(1);
    format.setSampleFormat(QAudioFormat::Int16);
    QAudioSink sink(device, format);
    MixedStream stream(&sink);
    constexpr double Delay = 0.08; // short enough for a tap, long enough for a busy machine
    sink.setBufferSize(format.bytesForDuration(qint64(Delay * 1e6)));
    sink.start(&stream);
    setSink(&sink);
    exec();
    setSink(nullptr);
    sink.stop();
}
