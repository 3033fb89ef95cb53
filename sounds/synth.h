#pragma once

#include <string>
#include <vector>

constexpr double Rate = 32000;

// A string, a bell or a pipe: what rings when it is struck, plucked or blown.
struct Partial {
    double ratio;
    double gain;
    double ring; // seconds in which it fades to a third
};

struct Instrument {
    std::vector<Partial> partials;
    double attack = 0.001;
};

// Air, paper and rattling: noise in a band that moves from one pitch to another.
struct Noise {
    double from;
    double to;
    double width; // of the band, as a part of its pitch
    double rise;  // part of the time until it is loudest
};

// A sound in the making. In one that loops, what rings beyond the end goes on at the start.
class Sound {
public:
    enum class Kind { Once, Loop };

    Sound(double seconds, Kind kind);

    static constexpr double RingOut = 100;
    void play(const Instrument &instrument, double at, double hertz, double gain,
              double seconds = RingOut);
    void play(const Noise &noise, double at, double seconds, double gain);

    void addRoom(double share, double seconds);

    // Removes rumble, fades an effect over its last half, for bells would ring on for long, and brings it to
    // the loudness.
    void finish(double loudness);

    // As samples, or as Ogg Vorbis, which takes a tenth of the room.
    void saveWav(const std::string &path) const;
    void saveOgg(const std::string &path) const;

private:
    void add(size_t position, double sample);
    double loudness() const;

    std::vector<double> m_samples;
    bool m_loops;
};

double hertz(double midiNote);

// The same numbers in every build, so that the sounds are the same too.
double anyOf(double from, double to);
