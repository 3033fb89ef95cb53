/*
 * Turns music written as text into calls on a Sound. The form names the parts in order, each of
 * eight bars of four beats; Band reads a part's chords and lines into words with a beat and a
 * length, finds the chord under each word and plays it as pitches or as a stroke. While playing,
 * time is counted in beats, and Band::seconds converts it just before a sound is made.
 */
#include "sounds/score.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>
#include <sstream>
#include <stdexcept>

namespace {

constexpr int BeatsOfBar = 4;
constexpr int BarsOfPart = 8;

struct Word {
    std::string text;
    double beat;
    double beats;

    double end() const { return beat + beats; }
};

std::vector<std::string> split(const std::string &text)
{
    std::istringstream stream(text);
    return {std::istream_iterator<std::string>(stream), {}};
}

// Beats count from the start of the line. In "A4 - Bb4 ." each word has one beat, and "-"
// stretches A4 to two. It may also stretch a word of the bar before, but no line can begin with
// it, as there is nothing yet to stretch. "%" leaves texts as the last bar filled it.
std::vector<Word> read(const std::string &line)
{
    std::vector<Word> words;
    std::istringstream bars(line);
    std::vector<std::string> texts;
    double start = 0;
    for (std::string bar; std::getline(bars, bar, '|'); start += BeatsOfBar) {
        if (const auto inBar = split(bar); inBar != std::vector<std::string>{"%"})
            texts = inBar;
        const double beats = BeatsOfBar / double(texts.size());
        for (size_t i = 0; i < texts.size(); ++i) {
            if (texts[i] == "-")
                words.back().beats += beats;
            else
                words.push_back({texts[i], start + double(i) * beats, beats});
        }
    }
    return words;
}

// Gives a MIDI note number, as hertz() takes it: A4 is 9 + 12 * 5 = 69, and Bb4 is 70. The octave
// is a single digit.
double pitchOf(const std::string &note)
{
    static const std::map<char, int> keys{{'C', 0}, {'D', 2}, {'E', 4}, {'F', 5},
                                          {'G', 7}, {'A', 9}, {'B', 11}};
    const int shift = note[1] == '#' ? 1 : note[1] == 'b' ? -1 : 0;
    const int octave = note.back() - '0';
    return keys.at(note.front()) + shift + 12 * (octave + 1);
}

std::vector<double> pitchesOf(const std::string &word, const std::vector<std::string> &chord)
{
    if (word == "x") {
        std::vector<double> pitches;
        std::transform(chord.begin() + 2, chord.end(), std::back_inserter(pitches), pitchOf);
        return pitches;
    }
    // "3'" is the pitch of chord[2] plus 12. A digit beyond the chord, or 0, makes at() throw.
    if (std::isdigit(word.front()))
        return {pitchOf(chord.at(size_t(word.front() - '1'))) + (word.back() == '\'' ? 12 : 0)};
    return {pitchOf(word)};
}

// Players that keep the beat, but not to the millisecond, and breathe with each phrase of four bars.
class Band {
public:
    Band(Sound &sound, const Piece &piece) : m_sound(sound), m_piece(piece) {}

    void play(const Part &part, double start)
    {
        const std::vector<Word> chords = read(part.chords);
        for (const Line &line : part.lines) {
            // Only 1, 2, 4 or 8 bars fill a part evenly; three would leave two bars over.
            const auto bars = int(std::count(line.notes.begin(), line.notes.end(), '|')) + 1;
            if (BarsOfPart % bars)
                throw std::invalid_argument(std::to_string(bars) + " bars: " + line.notes);
            for (int bar = 0; bar < BarsOfPart; bar += bars) {
                for (Word word : read(line.notes)) {
                    word.beat += bar * BeatsOfBar;
                    // The first chord that ends after the word begins, so a word held over a
                    // change keeps its chord. Strokes and named notes look one up too, so the
                    // chords must reach as far as the lines.
                    const auto chord = std::find_if(chords.begin(), chords.end(), [&](const Word &each) {
                        return word.beat < each.end();
                    });
                    if (word.text != ".")
                        play(line, word, start, split(m_piece.chords.at(chord->text)));
                }
            }
        }
    }

private:
    void play(const Line &line, const Word &word, double start, const std::vector<std::string> &chord)
    {
        const bool soft = word.text.front() == '(';
        const std::string text = soft ? word.text.substr(1, word.text.size() - 2) : word.text;
        constexpr double Phrase = 4 * BeatsOfBar;
        // Swells from 0.8 at the start of a phrase to 1 at its middle, eight beats on, and sinks
        // again.
        const double breath = 0.8 + 0.2 * std::sin(std::numbers::pi * std::fmod(word.beat / Phrase, 1));
        const double gain = line.gain * breath * (soft ? 0.5 : 1);
        const double begin = seconds(start + word.beat);
        const double length = seconds(start + word.end() + line.rings) - begin;
        if (const auto *stroke = std::get_if<Stroke>(&line.player)) {
            (*stroke)(m_sound, begin + anyOf(0, 0.01), gain * anyOf(0.7, 1));
            return;
        }
        for (const double pitch : pitchesOf(text, chord)) {
            m_sound.play(std::get<Instrument>(line.player), begin + anyOf(0, 0.01), hertz(pitch),
                         gain * anyOf(0.8, 1), length);
        }
    }

    double seconds(double beat) const
    {
        const double whole = std::floor(beat);
        const double rest = beat - whole;
        // With swing above 0.5 the first half of a beat is stretched and the second squeezed. At
        // swing 0.6 and tempo 120, beat 2.5 becomes 2.6 and lies at 1.3 seconds.
        const double swung = rest < 0.5 ? 2 * rest * m_piece.swing
                                        : 1 - 2 * (1 - rest) * (1 - m_piece.swing);
        return (whole + swung) * 60 / m_piece.tempo;
    }

    Sound &m_sound;
    const Piece &m_piece;
};

} // namespace

double lengthOf(const Piece &piece)
{
    // A form of four letters at tempo 120 lasts 4 * 32 * 60 / 120 = 64 seconds.
    return double(piece.form.size()) * BarsOfPart * BeatsOfBar * 60 / piece.tempo;
}

void play(Sound &sound, const Piece &piece)
{
    Band band(sound, piece);
    double start = 0;
    for (const char name : piece.form) {
        band.play(piece.parts.at(name), start);
        start += BarsOfPart * BeatsOfBar;
    }
}
