#include "engine/sound.h"

#include <QAudioDevice>
#include <QAudioSink>
#include <QMediaDevices>
#include <QResource>
#include <QtEndian>

#include <mutex>

namespace {

constexpr int WavHeader = 44;

// The game changes the channels while the thread of the speakers reads them.
struct Mixer {
    std::mutex mutex;
    std::vector<SoundChannel *> channels;
};

Mixer &mixer()
{
    static Mixer mixer;
    return mixer;
}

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

SoundChannel::SoundChannel(AtEnd atEnd) : m_atEnd(atEnd)
{
    const std::lock_guard lock(mixer().mutex);
    mixer().channels.push_back(this);
}

SoundChannel::~SoundChannel()
{
    const std::lock_guard lock(mixer().mutex);
    std::erase(mixer().channels, this);
}

void SoundChannel::setClip(const QString &name)
{
    m_clip = name;
    const QResource file(QStringLiteral(":/sounds/%1.wav").arg(name));
    const std::lock_guard lock(mixer().mutex);
    m_file = file.uncompressedData();
    change(State::Stopped);
}

void SoundChannel::play(double gain)
{
    const std::lock_guard lock(mixer().mutex);
    if (m_file.isEmpty())
        return;
    m_position = WavHeader;
    m_gain = float(gain);
    m_fading = 0;
    change(State::Playing);
    if (speakers)
        speakers->wake();
}

void SoundChannel::stop()
{
    const std::lock_guard lock(mixer().mutex);
    change(State::Stopped);
}

void SoundChannel::fadeOut(double seconds)
{
    const std::lock_guard lock(mixer().mutex);
    m_fading = m_gain / float(seconds * SoundRate);
}

void SoundChannel::setPaused(bool paused)
{
    const std::lock_guard lock(mixer().mutex);
    if (m_state == (paused ? State::Playing : State::Paused))
        change(paused ? State::Paused : State::Playing);
}

bool SoundChannel::isPlaying() const
{
    const std::lock_guard lock(mixer().mutex);
    return m_state == State::Playing && m_fading == 0;
}

// A wave that is cut short would click, so what it leaves fades away within milliseconds.
void SoundChannel::change(State state)
{
    m_state = state;
    m_step = m_last - sample();
    m_stepLeft = 1;
}

float SoundChannel::sample() const
{
    if (m_state != State::Playing)
        return 0;
    return m_gain * qFromLittleEndian<qint16>(m_file.constData() + m_position);
}

float SoundChannel::nextSample()
{
    constexpr float Fading = 1 / (0.004F * SoundRate);
    m_stepLeft = std::max(0.0F, m_stepLeft - Fading);
    m_last = sample() + m_step * m_stepLeft;
    if (m_state == State::Playing) {
        m_gain -= m_fading;
        if (m_gain <= 0)
            m_state = State::Stopped;
        m_position += sizeof(qint16);
        if (m_position >= m_file.size()) {
            m_position = WavHeader;
            if (m_atEnd == AtEnd::Stop)
                m_state = State::Stopped;
        }
    }
    return m_last;
}

bool mixSound(std::span<qint16> stream)
{
    const std::lock_guard lock(mixer().mutex);
    for (qint16 &mixed : stream) {
        float sum = 0;
        for (SoundChannel *channel : mixer().channels)
            sum += channel->nextSample();
        mixed = qint16(std::clamp(sum, -32768.0F, 32767.0F));
    }
    return std::any_of(mixer().channels.begin(), mixer().channels.end(),
                       [](const SoundChannel *channel) { return channel->isHeard(); });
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
    const std::lock_guard lock(mixer().mutex);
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
