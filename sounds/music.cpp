/*
 * Holds the background music as written scores and turns them into clips. Each piece names its
 * chords once, then gives parts of eight bars, and its form is the order in which these parts are
 * played. The lines of a part are instruments or the small percussion functions below, each with a
 * gain and a pattern. A clip takes its length from lengthOf(), and its function hands the score to
 * play() and then adds a room. The clips are saved as loops, so the end of the last part has to
 * lead back into the first.
 */
#include "sounds/clips.h"
#include "sounds/score.h"

namespace {

// This and the five functions after it take the same arguments, so a line of a score can name one
// where others name an instrument. No pitch comes in: it is fixed here, and their patterns hold
// only strokes and rests.
void shaker(Sound &sound, double at, double gain)
{
    sound.play(Noise{4200, 5000, 0.6, 0.3}, at, 0.06, gain);
}

void clave(Sound &sound, double at, double gain)
{
    // A short dry knock, as the block rings for only 0.03 seconds.
    sound.play(block, at, 1100, gain);
}

void pickaxe(Sound &sound, double at, double gain)
{
    // The coin of the effects serves as the ringing of a tool on stone. It is high and carries
    // far, and the scores give it no more than 0.09.
    sound.play(coin, at, 3100, gain);
}

void drumHead(Sound &sound, double at, double gain)
{
    // The head and the rim are one drum at two pitches, 88 and 330 hertz. Patterns for both can be
    // laid over each other and still be told apart.
    sound.play(drum, at, 88, gain);
}

void drumRim(Sound &sound, double at, double gain)
{
    sound.play(drum, at, 330, gain);
}

void bubble(Sound &sound, double at, double gain)
{
    // Gains for this one aren't on the scale of the others: the scores pass 2.5 here, and at most
    // 0.45 to any other line. Its noise has 0.07 as third value where the shaker has 0.6.
    sound.play(Noise{500, 2300, 0.07, 0.4}, at, 0.08, gain);
}

// One bar of eight strokes, the bracketed ones on the even places, shared by all parts of the
// first piece. Patterns are written in bars of one, four or eight entries, parted by upright
// strokes. A line has one, two, four or eight bars, which all go evenly into the eight of a part;
// three would not. Digits count the notes of the chord from 1, the two low ones first: over F, the
// bass figure 1 2 2 1 is F2, C3, C3, F2. So a digit must not exceed the number of notes in any
// chord it meets.
const char *const shakes = "(x) x (x) x (x) x (x) x";

// A bossa nova at the bar.
const Piece lobby{
    .tempo = 116,
    .swing = 0.5,
    .form = "ABCADBC",
    .chords = {{"F", "F2 C3  A3 C4 E4 G4"},
               {"Dm", "D2 A2  F3 A3 C4 E4"},
               {"Gm", "G2 D3  Bb3 D4 F4 A4"},
               {"C", "C2 G2  Bb3 D4 E4 A4"},
               {"C4", "C2 G2  Bb3 D4 F4 G4"},
               {"Am", "A2 E3  G3 C4 E4 G4"},
               {"D", "D2 A2  F#3 C4 E4 A4"},
               {"Bb", "Bb2 F3  A3 C4 D4 F4"}},
    .parts = {
        {'A', {.chords = "F | Dm | Gm | C | Am | Dm | Gm | C", .lines = {
            {vibraphone, 0.26,
             ". C5 E5 G5 - - A5 G5 | E5 - - D5 - - - - |"
             ". A4 D5 F5 - - G5 F5 | D5 - - E5 - - - - |"
             ". E5 G5 C6 - - A5 G5 | A5 - - G5 - - E5 - |"
             "D5 - - F5 - - D5 C5 | D5 - - C5 - - - -"},
            {electricPiano, 0.11, "x - . x - . x - | . x - . x - (x) -"},
            {bass, 0.34, "1 - - 2 2 - - 1 | % | % | % | % | % | % | 1 - - 1 D2 - E2 -"},
            {shaker, 0.35, shakes},
            {clave, 0.25, "x . . x . . x . | . . x . . x . ."}}}},
        {'B', {.chords = "F | F | Bb | Bb | Am | D | Gm | C", .lines = {
            {guitar, 0.3,
             "A4 - - C5 - - E5 - | D5 - - C5 - - - - |"
             "D5 - - F5 - - A5 - | G5 - - F5 - - - - |"
             "E5 - - G5 - - C6 - | A5 - - E5 - - - - |"
             "F5 - D5 - A4 - D5 - | E5 - - C5 - - - -"},
            {vibraphone, 0.13, ". . . . . . . . | . . . . . 5 6 5'"},
            {electricPiano, 0.12, "x - - - . x - . | . . x - - . (x) -"},
            {bass, 0.34, "1 - - 1 2 - - 2 | % | % | % | % | % | % | 1 - - 2 E2 - F2 -"},
            {shaker, 0.35, shakes},
            {clave, 0.25, ". . x . . . x . | x . . x . . x ."}}}},
        {'C', {.chords = "Gm | C | F | Dm | Gm | C | F | C4", .lines = {
            {guitar, 0.26, "4 5 6 4' 5' 4' 6 5 | 4 5 6 4' 5' - - -"},
            {electricPiano, 0.14, "x - . x - . x - | . x - . x - . (x)"},
            {bass, 0.34, "1 - - 2 2 - - 1 | % | % | 1 - - 2 1 - 2 1 |"
                         "1 - - 2 2 - - 1 | % | % | 1 - - 1 2 - 1' -"},
            {shaker, 0.4, shakes},
            {clave, 0.3, "x . . x . . x . | . . x . x . . ."}}}},
        {'D', {.chords = "Dm | Dm | Gm | Gm | Bb | Am | Gm | C4", .lines = {
            {flute, 0.25,
             "A5 - - - G5 - E5 - | G5 - - - - - . . |"
             "G5 - - - F5 - D5 - | C5 - - - - - . . |"
             "F5 - - - G5 - A5 - | C6 - - - - - G5 - |"
             "A5 - - - F5 - D5 - | C5 - - - - - . ."},
            {vibraphone, 0.13, ". . . . . . . . | . . . 5 6 5 4' -"},
            {guitar, 0.12, "(x) - . x - . x - | . x - . x - . ."},
            {bass, 0.34, "1 - - - 2 - - 1 | % | % | % | % | % | % | 1 - - 1 2 - 1' -"},
            {shaker, 0.31, shakes},
            {clave, 0.2, "x . . x . . x . | . . x . . x . ."}}}}}};

// Somebody tiptoes through a mine.
const Piece goblins{
    .tempo = 112,
    .swing = 0.67,
    .form = "ABACDBC",
    .chords = {{"Dm", "D2 A2  A3 D4 F4"},
               {"Am", "A1 E2  A3 C4 E4"},
               {"Gm", "G2 D3  Bb3 D4 G4"},
               {"Em", "E2 Bb2  G3 Bb3 D4"},
               {"A", "A1 E2  G3 C#4 E4"},
               {"C", "C2 G2  G3 C4 E4"},
               {"F", "F2 C3  A3 C4 F4"},
               {"Bb", "Bb1 F2  Bb3 D4 F4"}},
    .parts = {
        {'A', {.chords = "Dm | Am | Dm | Am | Gm | Dm | Em | A", .lines = {
            {marimba, 0.4,
             "A4 Bb4 A4 . D5 . . . | G4 A4 G4 . C5 . . . |"
             "A4 Bb4 A4 . F5 . E5 . | D5 C5 B4 C5 A4 . . . |"
             "Bb4 C5 Bb4 . G5 . . . | A4 Bb4 A4 . F5 . . . |"
             "E5 F5 E5 . D5 . Bb4 . | A4 . C#5 . E5 . . ."},
            {zither, 0.13, ". . x . . . x ."},
            {bass, 0.38, "1 . . . 2 . . . | % | % | % | % | % | % | 1 . . . 2 . C#2 ."},
            {shaker, 0.3, "x . x x x . x x"},
            {pickaxe, 0.08, ". . x . . x . ."}}}},
        {'B', {.chords = "Dm | Dm | Gm | Gm | C | F | Bb | A", .lines = {
            {marimba, 0.4,
             "D5 . F5 . A5 . G#5 A5 | . . F5 . D5 . . . |"
             "G5 . F5 . D5 . C#5 D5 | . . Bb4 . G4 . . . |"
             "E5 . . C5 E5 . G5 . | F5 . . C5 A4 . . . |"
             "D5 . . Bb4 D5 . F5 . | E5 . C#5 . A4 . . ."},
            {bell, 0.08, ". . . . . . . . | . . . . . 5' 4' 5'"},
            {zither, 0.13, "x . . . x . . . | . . x . . . (x) ."},
            {bass, 0.38, "1 . . . 2 . . 1 | 1 . . . . . 2 ."},
            {shaker, 0.3, "x . x x x . x x"}}}},
        {'C', {.chords = "Dm | Dm | Gm | Dm | Bb | Am | Em | A", .lines = {
            {zither, 0.2, "4 . 5 . 3' . 5 . | 4 . 5 3' . . . ."},
            {marimba, 0.36, ". . . . . . . . | . . . . . 5' 4' 3'"},
            {bass, 0.32, "1 . 2 . 1 . 2 1 | % | % | % | % | % | % | A1 . B1 . C#2 . . ."},
            {shaker, 0.35, "x . x x x . x x"},
            {pickaxe, 0.09, ". . x . . x . . | . . x . . . x x"}}}},
        {'D', {.chords = "Dm | Am | F | C | Bb | F | Gm | A", .lines = {
            {vibraphone, 0.25,
             "D5 - - A4 D5 - F5 - | E5 - - C5 A4 - - . |"
             "C5 - - A4 C5 - F5 - | E5 - - C5 G4 - - . |"
             "D5 - - Bb4 D5 - F5 - | A5 - G5 F5 C5 - - . |"
             "Bb4 - - D5 G5 - F5 - | E5 - - C#5 A4 - - ."},
            {marimba, 0.2, ". . x . . . x ."},
            {bass, 0.38, "1 . . . 2 . . . | % | % | % | % | % | % | 1 . . . 2 . C#2 ."},
            {shaker, 0.3, "x . x x x . x x"},
            {pickaxe, 0.08, ". . . . . . x ."}}}}}};

// Strings and a flute over a frame drum, by night.
const Piece egypt{
    .tempo = 88,
    .swing = 0.5,
    .form = "ABCADC",
    .chords = {{"D", "D2 A2  D3 A3"},
               {"Gm", "G2 D3  D3 G3 Bb3"},
               {"C", "C2 G2  C3 G3"}},
    .parts = {
        {'A', {.chords = "D | D | D | D | Gm | Gm | D | D", .lines = {
            {zither, 0.2,
             "D4 - F#4 G4 A4 - G4 F#4 | G4 F#4 - Eb4 D4 - - - |"
             "A4 - - Bb4 A4 - G4 F#4 | A4 - - - - - - - |"
             "D5 - - C5 Bb4 - A4 G4 | A4 - Bb4 A4 G4 - D4 - |"
             "F#4 - G4 A4 - G4 F#4 - | F#4 Eb4 D4 - - - . ."},
            {strings, 0.1, "x | -"},
            {drumHead, 0.45, "x . . . x . . ."},
            {drumRim, 0.14, ". x . x . . x x | % | % | % | % | % | % | . x . x (x) x x x"},
            {shaker, 0.31, ". . . (x) . . x ."}}}},
        {'B', {.chords = "D | D | C | C | Gm | Gm | D | D", .lines = {
            {flute, 0.2,
             "A4 - - - D5 - - - | D5 - C5 D5 A4 - - . |"
             "G4 - - - C5 - - - | D5 - C5 Bb4 G4 - - . |"
             "Bb4 - - - D5 - - - | G5 - F5 Eb5 D5 - - . |"
             "A4 - - - C5 Bb4 A4 G4 | A4 - - - - - . ."},
            {zither, 0.15, "1' - . . 2' - . . | 3' - . . . . . ."},
            {strings, 0.1, "x | -"},
            {drumHead, 0.45, "x . . . . . x ."},
            {drumRim, 0.14, ". . x . x . . ."}}}},
        {'C', {.chords = "D | D | C | C | Gm | Gm | D | D", .lines = {
            {zither, 0.2, "3 - 4 3' 4' - 3' - | 4' - 3' 4 - 3' - -"},
            {strings, 0.1, "x | -"},
            {drumHead, 0.45, "x . . x . . x ."},
            {drumRim, 0.16, ". x x . x x . x | . x . . x x . x | . x x . x x . x | . x . . x (x) x x"},
            {shaker, 0.31, "(x) . x . (x) . x ."}}}},
        {'D', {.chords = "Gm | D | C | D | Gm | D | C | D", .lines = {
            {zither, 0.22,
             "G4 - Bb4 - D5 - Bb4 - | . | G4 - C5 - D5 - C5 - | . |"
             "D5 - G5 - F5 - D5 - | . | C5 - Bb4 - G4 - Bb4 - | ."},
            {flute, 0.26,
             ". | A4 - - - - - G4 F#4 | . | A4 - - - F#4 - - - |"
             ". | D5 - - - C5 - A4 - | . | A4 - G4 F#4 - Eb4 D4 -"},
            {strings, 0.1, "x"},
            {drumHead, 0.45, "x . . . x . . ."},
            {drumRim, 0.14, ". . . x . . x ."}}}}}};

// Slow water, with bubbles.
const Piece fish{
    .tempo = 80,
    .swing = 0.5,
    .form = "ABCAD",
    .chords = {{"C", "C2 G2  C4 E4 G4 A4 D5"},
               {"Am", "A2 E3  A3 C4 E4 G4 C5"},
               {"F", "F2 C3  A3 C4 E4 G4 C5"},
               {"G", "G2 D3  G3 C4 D4 F4 A4"},
               {"Em", "E2 B2  G3 B3 D4 E4 G4"},
               {"Dm", "D2 A2  A3 C4 D4 F4 A4"}},
    .parts = {
        {'A', {.chords = "C | - | Am | - | F | - | G | -", .lines = {
            {bell, 0.2,
             ". G5 A5 E6 | - - D6 - | . G5 A5 D6 | - - C6 - |"
             ". E5 G5 C6 | - - A5 - | . G5 A5 D6 | - - G5 -", 2},
            {vibraphone, 0.1, "3 4 5 6 7 6 5 4 | 3' 4' 5' 6' 7' 6' 5' 4'", 1},
            {strings, 0.07, "x | - - - - - - - ."},
            {bass, 0.35, "1 - - - - - - 2 | 1' - - - - - - -"},
            {bubble, 2.5, ". . . . . x x . | . . . . . x . ."}}}},
        {'B', {.chords = "F | - | Em | - | Dm | - | G | -", .lines = {
            {flute, 0.24,
             "A5 - - G5 | E5 - - . | G5 - - E5 | D5 - - . |"
             "F5 - - D5 | C5 - D5 . | D5 - G5 - | A5 - - ."},
            {vibraphone, 0.1, "5 6 7 6 5 7 6 5 | 3 5 4 6 5 - - -", 1},
            {strings, 0.07, "x | - - - - - - - ."},
            {bass, 0.35, "1 - - - 2 - - - | 1' - - - - - 2 -"},
            {bubble, 2.5, ". . . x . . . . | . . x x . . . ."}}}},
        {'C', {.chords = "Am | - | F | - | C | - | G | -", .lines = {
            {electricPiano, 0.17, "5 6 7 5' - 7 6 - | 6 7 5' 6' - - - -", 2},
            {vibraphone, 0.1, ". . . . | . . 7' 6'", 2},
            {strings, 0.08, "x | - - - - - - - ."},
            {bass, 0.35, "1 - - - - - - 2 | 1' - - - 2 - - -"},
            {bubble, 2.5, ". . . . . x x . | x . . . . x . ."}}}},
        {'D', {.chords = "Am | Em | F | C | Dm | Am | F | G", .lines = {
            {electricPiano, 0.25,
             "E5 - - - C5 - - D5 | E5 - - - B4 - - - | C5 - - - A4 - - C5 | G4 - - - - - . . |"
             "A4 - - - D5 - - F5 | E5 - - - C5 - - - | A4 - - - C5 - - E5 | D5 - - - - - . ."},
            {vibraphone, 0.1, "3 4 5 6 7 6 5 -", 0.4},
            {strings, 0.07, "x - - - - - - ."},
            {bass, 0.35, "1 - - - 2 - - -"},
            {bubble, 2.5, ". . . x x . . . | . . . . . . . ."}}}}}};

// In LUFS, and the same for all four pieces, so that changing the scene doesn't change the level.
// The softest effects are at -26, so each of them stands out above the music.
constexpr double Quiet = -30;

} // namespace

// The pieces must be defined above this list, because lengthOf() reads them while the list is
// being initialised at the start of the program. The declaration in clips.h has to be seen first
// as well: a const at this level would otherwise be private to this source, and main couldn't link
// to it. The functions capture nothing, as a plain function pointer can't carry anything along.
const std::vector<Clip> music{
    {"background", lengthOf(lobby), Quiet, [](Sound &sound) {
        // Seven parts make 56 bars. The last part ends on C4, which has F in place of E and so
        // leaves the harmony open; the loop then starts again on F. In the first part the bass
        // leaves its chord in the last bar and climbs through D2 and E2 for the same reason.
        // Chords here have six notes, so digits go up to 6.
        play(sound, lobby);
        sound.addRoom(0.07, 1.2);
    }},
    {"background_1", lengthOf(goblins), Quiet, [](Sound &sound) {
        // Also 56 bars, and the only piece whose swing isn't 0.5. Its chords have five notes, so a
        // 6 would find none. Every part ends on A, and where the bass walks there it goes through
        // C#2, a semitone below the D2 with which each part begins.
        play(sound, goblins);
        sound.addRoom(0.1, 1.5);
    }},
    {"background_2", lengthOf(egypt), Quiet, [](Sound &sound) {
        // Six parts make 48 bars, without a bass line. The chords D and C have no third, so the
        // melody alone decides the colour: it has F sharp only over D, and F natural only over Gm.
        // Putting a third into D, or moving the bars of its chords, could make the two rub. These
        // chords have just four notes, which is why the digits stop at 4.
        play(sound, egypt);
        sound.addRoom(0.14, 2);
    }},
    {"background_3", lengthOf(fish), Quiet, [](Sound &sound) {
        // Five parts make 40 bars at the slowest tempo of the four. In most parts a chord lasts
        // two bars, with a dash in the second; the last part changes it in every bar and ends on
        // G, which leads back to the C of the beginning. Chords have seven notes here, and the
        // vibraphone runs up to the seventh. The bubbles are the only percussion.
        play(sound, fish);
        sound.addRoom(0.14, 2.5);
    }},
};
