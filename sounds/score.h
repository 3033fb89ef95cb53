#pragma once

#include "sounds/instruments.h"

#include <map>
#include <variant>

// Music as one writes it down. "|" stands between bars, and the words of a bar share its time evenly:
//
//   A4 Bb4 F#5    a note
//   1 2 3         a note of the chord, counted from its bass, and 3' an octave higher
//   x             all notes of the chord above its two lowest, or a stroke of what has no pitch
//   (x) (A4)      the same softly
//   -             what sounds goes on
//   .             silence
//   %             the last bar again
//
// A line that is shorter than its part begins again.
using Stroke = void (*)(Sound &sound, double at, double gain);

struct Line {
    std::variant<Instrument, Stroke> player;
    double gain;
    std::string notes;
    double rings = 0; // beats for which a note sounds on under the next
};

struct Part {
    std::string chords;
    std::vector<Line> lines;
};

struct Piece {
    double tempo;
    double swing; // where the second half of a beat begins
    std::string form;
    std::map<std::string, std::string> chords; // the two lowest notes are the bass's
    std::map<char, Part> parts;
};

double lengthOf(const Piece &piece);
void play(Sound &sound, const Piece &piece);
