/*
 * Builds sounds sample by sample at a fixed rate and brings them to a wanted loudness. Notes are
 * sums of fading sine waves, noise is random numbers sent through a moving filter, and both go
 * through add, which knows whether a sound ends or loops. The room comes after them, as it works
 * on what is there already, and finish after that, since it measures the whole. Saving comes last:
 * saveWav relies on finish to have kept the samples in range.
 */
#include "sounds/synth.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <complex>
#include <cstdint>
#include <fstream>
#include <numbers>
#include <random>

using std::numbers::pi;

namespace {

// What the ear makes of a sound, by ITU-R BS.1770: it is keen on treble, and deaf to the lowest bass.
class KWeighting {
public:
    double hear(double sample) { return m_bass.next(m_head.next(sample)); }

private:
    struct Filter {
        std::array<double, 3> in;
        std::array<double, 2> back;
        double first = 0;
        double second = 0;

        double next(double sample)
        {
            const double result = in[0] * sample + first;
            first = in[1] * sample - back[0] * result + second;
            second = in[2] * sample - back[1] * result;
            return result;
        }
    };

    // high is the gain at half the rate and low the gain at zero hertz. So m_head leaves steady
    // levels alone and lifts the highest treble by 1.58, about 4 dB.
    static Filter filter(double hertz, double q, double high, double middle, double low)
    {
        const double turn = std::tan(pi * hertz / Rate);
        const double square = turn * turn;
        const double all = 1 + turn / q + square;
        return {{(high + middle * turn / q + low * square) / all, 2 * (low * square - high) / all,
                 (high - middle * turn / q + low * square) / all},
                {2 * (square - 1) / all, (1 - turn / q + square) / all}};
    }

    Filter m_head = filter(1681.974450955533, 0.7071752369554196, 1.584864701130855, 1.258720930232562, 1);
    // Only the feedback comes from filter(). As 1 - 2 + 1 is zero, a steady level comes out as
    // nothing.
    Filter m_bass = {{1, -2, 1}, filter(38.13547087602444, 0.5003270373238773, 1, 0, 0).back};
};

} // namespace

Sound::Sound(double seconds, Kind kind)
    : m_samples(size_t(seconds * Rate)), m_loops(kind == Kind::Loop)
{
}

// In a loop of 64000 samples position 64010 lands on 10; in a sound that plays once it is dropped.
// A loop must hold at least one sample.
void Sound::add(size_t position, double sample)
{
    if (m_loops)
        m_samples[position % m_samples.size()] += sample;
    else if (position < m_samples.size())
        m_samples[position] += sample;
}

void Sound::play(const Instrument &instrument, double at, double hertz, double gain,
                 double seconds)
{
    const double fade = instrument.attack + 0.05;
    constexpr double Faded = 7; // times the ring: a thousandth is left
    for (const Partial &partial : instrument.partials) {
        const double pitch = hertz * partial.ratio;
        // That is 14400 hertz. Partials above half the rate would fold back as false lower tones.
        if (pitch > 0.45 * Rate)
            continue;
        // A note of one second with an attack of 0.001 lasts at most 1.051 seconds, and a partial
        // with a ring of 0.1 just 0.7. release reaches zero at either end, so neither breaks off
        // with a click.
        const double length = std::min(seconds + fade, Faded * partial.ring);
        // One multiplication per sample turns the wave and shrinks it, to 1/e after ring seconds.
        // Its imaginary part is a sine that begins at zero.
        const auto turn = std::polar(std::exp(-1 / (partial.ring * Rate)), 2 * pi * pitch / Rate);
        std::complex<double> wave = gain * partial.gain;
        for (size_t i = 0; i < size_t(length * Rate); ++i) {
            const double time = double(i) / Rate;
            const double attack = std::min(1.0, time / instrument.attack);
            const double release = std::clamp((length - time) / fade, 0.0, 1.0);
            add(size_t(at * Rate) + i, wave.imag() * attack * release);
            wave *= turn;
        }
    }
}

void Sound::play(const Noise &noise, double at, double seconds, double gain)
{
    double low = 0;
    double band = 0;
    const auto length = size_t(seconds * Rate);
    for (size_t i = 0; i < length; ++i) {
        const double time = double(i) / double(length);
        const double pitch = noise.from * std::pow(noise.to / noise.from, time);
        const double step = 2 * std::sin(pi * pitch / Rate);
        // low feeds on band and band on low, so the two resonate at pitch. A small width lets band
        // swell by about 1 / width, which the factor width further down takes back.
        low += step * band;
        band += step * (anyOf(-1, 1) - low - noise.width * band);
        const double loud = time < noise.rise ? time / noise.rise
                                              : (1 - time) / (1 - noise.rise);
        add(size_t(at * Rate) + i, gain * noise.width * band * loud * loud);
    }
}

// Echoes between walls: delays that feed themselves, and lose their treble on the way.
void Sound::addRoom(double share, double seconds)
{
    struct Wall {
        std::vector<double> delay;
        double keeps;
        double soft = 0;
    };
    std::vector<Wall> walls;
    // What goes round for the given seconds is left at a thousandth or less, whatever the delay:
    // for one second the shortest wall keeps 0.81 each time.
    for (const double delay : {0.0297, 0.0371, 0.0411, 0.0437, 0.0533, 0.0619})
        walls.push_back({std::vector<double>(size_t(delay * Rate)),
                         std::pow(0.001, delay / seconds)});

    const std::vector<double> dry = m_samples;
    // A loop is heard in a room that still rings from its last round.
    for (int round = m_loops ? 0 : 1; round < 2; ++round) {
        // A loop passes twice: the first round fills the delays, and its output is overwritten by
        // the second. Both read dry, for m_samples changes on the way.
        for (size_t i = 0; i < dry.size(); ++i) {
            double echo = 0;
            for (size_t w = 0; w < walls.size(); ++w) {
                Wall &wall = walls[w];
                double &slot = wall.delay[(i + size_t(round) * dry.size()) % wall.delay.size()];
                echo += w % 2 ? -slot : slot;
                wall.soft += 0.6 * (slot - wall.soft);
                slot = dry[i] + wall.keeps * wall.soft;
            }
            m_samples[i] = dry[i] + share * echo;
        }
    }
}

// In LUFS: of music the mean, of an effect what a meter set to "fast" shows at its loudest, for so the ear
// takes short sounds.
double Sound::loudness() const
{
    KWeighting ear;
    constexpr double Fast = 1 / (0.125 * Rate);
    double energy = 0;
    double loudest = 0;
    double all = 0;
    for (const double sample : m_samples) {
        const double heard = ear.hear(sample);
        energy += Fast * (heard * heard - energy);
        loudest = std::max(loudest, energy);
        all += heard * heard;
    }
    return -0.691 + 10 * std::log10(m_loops ? all / double(m_samples.size()) : loudest);
}

void Sound::finish(double wanted)
{
    double rumble = 0;
    // In a loop the first round only lets rumble settle, so that end and start join without a
    // step.
    for (int round = m_loops ? 0 : 1; round < 2; ++round) {
        for (double &sample : m_samples) {
            rumble += 0.006 * (sample - rumble);
            if (round == 1)
                sample -= rumble;
        }
    }
    if (!m_loops) {
        const double half = 0.5 * double(m_samples.size());
        // Of 1000 samples, number 499 keeps its level, 749 has half of it and 999 nothing.
        for (size_t i = 0; i < m_samples.size(); ++i)
            m_samples[i] *= std::min(1.0, double(m_samples.size() - 1 - i) / half);
    }
    constexpr double Highest = 0.6;
    const auto [least, most] = std::minmax_element(m_samples.begin(), m_samples.end());
    // Being 6 dB too quiet asks for a gain of 2, but a peak of 0.4 allows just 1.5, and then the
    // sound stays below the wanted loudness.
    const double gain = std::min(std::pow(10, (wanted - loudness()) / 20), Highest / std::max(-*least, *most));
    for (double &sample : m_samples)
        sample *= gain;
}

void Sound::saveWav(const std::string &path) const
{
    std::vector<int16_t> samples;
    for (const double sample : m_samples)
        samples.push_back(int16_t(std::lround(sample * 32767)));
    const auto size = uint32_t(samples.size() * 2);
    constexpr uint32_t PcmInOneChannel = 0x00010001;
    constexpr uint32_t TwoBytesOf16Bits = 0x00100002;
    // size + 36 counts what follows the first eight bytes. Fields and samples go out as they lie
    // in memory, so the machine has to be little-endian.
    const std::array<uint32_t, 11> header{
        0x46464952, size + 36, 0x45564157, 0x20746d66, 16, PcmInOneChannel,
        uint32_t(Rate), uint32_t(Rate) * 2, TwoBytesOf16Bits, 0x61746164, size};
    std::ofstream file(path, std::ios::binary);
    file.write(reinterpret_cast<const char *>(header.data()), sizeof header);
    file.write(reinterpret_cast<const char *>(samples.data()), size);
}

double hertz(double midiNote)
{
    return 440 * std::exp2((midiNote - 69) / 12);
}

// One generator serves all callers, so an additional call anywhere changes the numbers that later
// ones get.
double anyOf(double from, double to)
{
    static std::minstd_rand numbers;
    return from + (to - from) * double(numbers()) / double(std::minstd_rand::max());
}
