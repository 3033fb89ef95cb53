#include "sounds/clips.h"
#include "sounds/instruments.h"

namespace {

constexpr int BeatsOfBar = 4;
constexpr int Bars = 8;

struct Note {
    double beat;
    double pitch;
    double beats = Sound::RingOut;
};

struct Harmony {
    double root;
    std::vector<double> chord;
};

// Players that keep the beat, but not to the millisecond.
class Band {
public:
    Band(Sound &sound, double tempo) : m_sound(sound), m_beat(60 / tempo) {}

    void play(const Instrument &instrument, double gain, double from,
              const std::vector<Note> &notes)
    {
        for (const Note &note : notes) {
            m_sound.play(instrument, (from + note.beat) * m_beat + anyOf(0, 0.01),
                         hertz(note.pitch), gain * anyOf(0.8, 1), note.beats * m_beat);
        }
    }

    void chord(const Instrument &instrument, double gain, double beat, double beats,
               const std::vector<double> &pitches)
    {
        for (const double pitch : pitches)
            play(instrument, gain, beat, {{0, pitch, beats}});
    }

    void tap(const Instrument &instrument, double gain, double hertz, double from,
             const std::vector<double> &beats)
    {
        for (const double beat : beats)
            m_sound.play(instrument, (from + beat) * m_beat, hertz, gain * anyOf(0.7, 1));
    }

    void shake(double beat, double gain)
    {
        m_sound.play(Noise{4200, 5000, 0.6, 0.3}, beat * m_beat, 0.06, gain * anyOf(0.7, 1));
    }

private:
    Sound &m_sound;
    double m_beat;
};

// A bossa nova at the bar.
constexpr double LobbyTempo = 92;
void playLobby(Sound &sound)
{
    const std::vector<Harmony> harmonies{
        {41, {57, 60, 64, 67}}, {41, {57, 60, 64, 67}},
        {43, {58, 62, 65, 69}}, {36, {58, 62, 64, 69}},
        {45, {55, 60, 64, 71}}, {38, {54, 60, 63, 69}},
        {43, {58, 62, 65, 69}}, {36, {58, 62, 64, 69}}};
    Band band(sound, LobbyTempo);
    for (int bar = 0; bar < Bars; ++bar) {
        const auto &[root, chord] = harmonies[size_t(bar)];
        const double start = bar * BeatsOfBar;
        const auto comping = bar % 2 ? std::vector{0.5, 2.0, 3.0} : std::vector{0.0, 1.5, 3.0};
        const auto clave = bar % 2 ? std::vector{1.0, 2.5} : std::vector{0.0, 1.5, 3.0};
        band.play(bass, 0.5, start,
                  {{0, root, 1.3}, {1.5, root + 7, 0.4}, {2, root + 7, 1.3}, {3.5, root, 0.4}});
        for (const double beat : comping)
            band.chord(electricPiano, 0.13, start + beat, 0.8, chord);
        for (int i = 0; i < 8; ++i)
            band.shake(start + i * 0.5, i % 2 ? 0.16 : 0.08);
        band.tap(block, 0.1, 1100, start, clave);
    }
    band.play(vibraphone, 0.2, 0,
              {{0.5, 72}, {1, 76}, {1.5, 79}, {4.5, 77}, {5, 76}, {6, 72},
               {8.5, 70}, {9, 74}, {9.5, 77}, {12, 76}, {13, 74}, {13.5, 69},
               {16.5, 72}, {17, 76}, {17.5, 79}, {20, 78}, {21, 75}, {21.5, 72},
               {24.5, 74}, {25, 77}, {25.5, 81}, {28, 79}, {29.5, 76}, {30, 74}});
    sound.addRoom(0.07, 1.2);
}

// Somebody tiptoes through a mine.
constexpr double GoblinsTempo = 112;
void playGoblins(Sound &sound)
{
    const std::vector<Harmony> harmonies{
        {38, {57, 62, 65}}, {33, {55, 61, 64}}, {38, {57, 62, 65}}, {33, {55, 61, 64}},
        {43, {58, 62, 67}}, {38, {57, 62, 65}}, {40, {56, 62, 64}}, {33, {55, 61, 64}}};
    Band band(sound, GoblinsTempo);
    for (int bar = 0; bar < Bars; ++bar) {
        const auto &[root, chord] = harmonies[size_t(bar)];
        const double start = bar * BeatsOfBar;
        const double next = harmonies[size_t(bar + 1) % Bars].root;
        band.play(bass, 0.55, start,
                  {{0, root, 0.6}, {2, root + 7, 0.6}, {3.67, next - 1, 0.25}});
        for (const double beat : {1.0, 3.0})
            band.chord(zither, 0.13, start + beat, 0.15, chord);
        for (const double beat : {0.0, 1.0, 1.67, 2.0, 3.0, 3.67})
            band.shake(start + beat, 0.12);
        band.tap(coin, 0.05, 3100, start, {1, 2.67});
    }
    band.play(marimba, 0.4, 0,
              {{0, 69}, {0.67, 70}, {1, 69}, {2, 74}, {4, 67}, {4.67, 69}, {5, 67}, {6, 73},
               {8, 69}, {8.67, 70}, {9, 69}, {10, 77}, {11, 76},
               {12, 74}, {12.67, 73}, {13, 70}, {14, 69},
               {16, 70}, {16.67, 72}, {17, 70}, {18, 79}, {20, 69}, {20.67, 70}, {21, 69}, {22, 77},
               {24, 76}, {24.67, 74}, {25, 71}, {26, 68}, {27, 71},
               {28, 73}, {28.67, 76}, {29, 79}, {31, 73}});
    sound.addRoom(0.1, 1.5);
}

// Strings and a flute over a frame drum, by night.
constexpr double EgyptTempo = 88;
void playEgypt(Sound &sound)
{
    Band band(sound, EgyptTempo);
    for (int bar = 0; bar < Bars; ++bar) {
        const double start = bar * BeatsOfBar;
        band.tap(drum, 0.45, 88, start, {0, 2});
        band.tap(drum, 0.14, 330, start, {0.5, 1.5, 3, 3.5});
        band.shake(start + 1.5, 0.1);
        band.shake(start + 3, 0.14);
        if (bar % 2 == 0)
            band.chord(strings, 0.1, start, 8, {38, 50, bar == 6 ? 58.0 : 57.0});
    }
    band.play(zither, 0.25, 0,
              {{0, 62}, {1, 63}, {1.5, 66}, {2, 67}, {3, 66}, {3.5, 63},
               {4, 62}, {5.5, 60}, {6, 62},
               {8, 69}, {9, 70}, {9.5, 69}, {10, 67}, {11, 66}, {11.5, 67}, {12, 69}, {14, 66},
               {16, 50}, {17, 57}, {18, 62}, {20, 50}, {21, 57}, {22, 62},
               {24, 67}, {24.5, 69}, {25, 70}, {26, 69}, {26.5, 67}, {27, 66},
               {28, 63}, {29, 62}});
    band.play(flute, 0.13, 16,
              {{0, 74, 1.8}, {2, 75, 0.4}, {2.5, 74, 0.4}, {3, 72, 0.9},
               {4, 70, 1.8}, {6, 69, 1.8}});
    sound.addRoom(0.14, 2);
}

// Slow water, with bubbles.
constexpr double FishTempo = 80;
void playFish(Sound &sound)
{
    const std::vector<Harmony> harmonies{
        {36, {60, 64, 67, 71, 74}}, {45, {57, 60, 64, 67, 71}},
        {41, {57, 60, 64, 67, 71}}, {43, {59, 62, 64, 69, 74}}};
    Band band(sound, FishTempo);
    for (int pair = 0; pair < Bars / 2; ++pair) {
        const auto &[root, chord] = harmonies[size_t(pair)];
        const double start = pair * 2 * BeatsOfBar;
        band.chord(strings, 0.07, start, 8, {root + 12, chord[1], chord[2], chord[3]});
        band.play(bass, 0.35, start, {{0, root}, {3.5, root + 7}, {4, root + 12}});
        for (int i = 0; i < 16; ++i) {
            const int step = i % 8;
            band.play(vibraphone, 0.13, start + i * 0.5,
                      {{0, chord[size_t(step < 5 ? step : 8 - step)] + (i < 8 ? 0 : 12)}});
        }
        for (const double beat : {2.75, 3.0, 6.5})
            sound.play(Noise{500, 2300, 0.07, 0.4}, (start + beat) * 60 / FishTempo, 0.08, 1.5);
    }
    band.play(bell, 0.1, 0, {{4, 83}, {5, 86}, {6, 79}, {12, 88}, {13, 84}, {14, 83},
                             {20, 83}, {21, 81}, {22, 84}, {28, 86}, {29, 81}, {30, 79}});
    sound.addRoom(0.14, 2.5);
}

Clip piece(const char *name, double tempo, void (*play)(Sound &))
{
    constexpr double Quiet = -30;
    return {name, Bars * BeatsOfBar * 60 / tempo, Quiet, play};
}

} // namespace

const std::vector<Clip> music{
    piece("background", LobbyTempo, playLobby),
    piece("background_1", GoblinsTempo, playGoblins),
    piece("background_2", EgyptTempo, playEgypt),
    piece("background_3", FishTempo, playFish),
};
