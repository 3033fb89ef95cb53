/*
 * Builds the short sounds of the game out of struck instruments and bursts of noise. Each entry of
 * the list has a function that places notes on a timeline, in seconds from the start of the clip,
 * mostly through the small helpers above it. Gains weigh the parts of one clip against each other;
 * the loudness of the whole is the third value of the entry, which is handed to finish() after the
 * function has run. Where a clip has a room, it is added last, when all its notes are in place.
 */
#include "sounds/clips.h"
#include "sounds/instruments.h"

#include <cmath>

namespace {

using Notes = std::initializer_list<double>;

// One note after the other.
void run(Sound &sound, const Instrument &instrument, double at, double step, double gain,
         Notes notes)
{
    // No length is given, so notes ring as long as the instrument does and overlap the next. With
    // a step of 0.09, three notes start at 0, 0.09 and 0.18.
    for (const double note : notes) {
        sound.play(instrument, at, hertz(note), gain);
        at += step;
    }
}

// The gain goes to each note, not to the chord, so a chord of more notes is louder.
void chord(Sound &sound, const Instrument &instrument, double at, double seconds, double gain,
           Notes notes)
{
    for (const double note : notes)
        sound.play(instrument, at, hertz(note), gain, seconds);
}

void dropChip(Sound &sound, double at, double gain)
{
    // Three layers make one chip: the click, a dull knock of the table and a very short hiss. The
    // pitch is drawn anew each time, so a stack doesn't sound like one chip repeated.
    sound.play(chip, at, anyOf(1050, 1350), gain);
    sound.play(drum, at, 260, gain * 0.25);
    sound.play(Noise{1400, 2200, 0.8, 0.05}, at, 0.015, gain * 0.6);
}

void flickCard(Sound &sound, double at, double gain)
{
    sound.play(Noise{1000, 2200, 0.9, 0.1}, at, 0.04, gain);
    sound.play(drum, at + 0.01, 190, gain * 0.15);
}

void pourCoins(Sound &sound, double at, double seconds, int count, double gain)
{
    // The coins start at random moments between at and at + seconds, in no order. The last may
    // still ring after that, so a clip needs some time to spare.
    for (int i = 0; i < count; ++i)
        sound.play(coin, at + seconds * anyOf(0, 1), anyOf(2500, 4300), gain * anyOf(0.3, 1));
}

void ringLine(Sound &sound, double note)
{
    // Seven semitones up is a fifth. From C, D, G or A it stays within the five notes used here:
    // 69 and 76 are A and E. From E it would reach B, which isn't one of them.
    run(sound, bell, 0, 0.07, 0.4, {note, note + 7});
}

// Trumpets call, ever louder, and meet in a chord. Bells ring, and the money comes.
void celebrate(Sound &sound, double step, Notes call, Notes finale, Notes bells)
{
    double at = 0;
    double gain = 0.1;
    // The gain grows in equal parts from 0.1 to 0.3, however many notes call. Four notes have
    // 0.15, 0.2, 0.25 and 0.3. Afterwards at is one step past the last note, where the chord
    // falls.
    for (const double note : call) {
        gain += 0.2 / double(call.size());
        sound.play(zither, at, hertz(note), gain);
        sound.play(brass, at, hertz(note), gain, step);
        at += step;
    }
    // The number of bells sets the size of the finale. Seven bells give a chord of 1.12 seconds
    // and 35 coins over about 1.46 seconds; more bells need a longer clip.
    const double length = 0.16 * double(bells.size());
    sound.play(drum, at, 82, 1);
    chord(sound, brass, at, length, 0.2, finale);
    run(sound, bell, at + 0.15, 0.09, 0.16, bells);
    pourCoins(sound, at + 0.2, 1.3 * length, 5 * int(bells.size()), 0.2);
    sound.addRoom(0.12, 1.2);
}

} // namespace

// Melodies have only C, D, E, G and A. No two of these rub, whichever sounds meet.
const std::vector<Clip> effects{
    // Buttons
    {"button_click", 0.12, -26, [](Sound &sound) {
        // Pitches given straight in hertz keep to the same five notes: 440 and 880 are A, 784 is
        // G, 1047 is C and 1175 is D.
        sound.play(block, 0, 880, 0.8);
        sound.play(marimba, 0.004, 440, 0.25, 0.03);
    }},
    {"sl7_click", 0.16, -26, [](Sound &sound) {
        sound.play(block, 0, 1175, 0.7);
        sound.play(bell, 0.01, 1175, 0.2, 0.05);
    }},
    {"sl7_miss", 1, -23, [](Sound &sound) {
        run(sound, marimba, 0, 0.09, 0.6, {79, 74, 67});
        sound.addRoom(0.08, 0.4);
    }},
    {"mnp_spin_auto", 1, -25, [](Sound &sound) {
        sound.play(block, 0, 784, 0.8);
        run(sound, bell, 0.03, 0.07, 0.35, {79, 86});
    }},
    {"spin", 1.9, -25, [](Sound &sound) {
        // The gap between clicks grows from 0.05 to nearly 0.18 seconds, while they sink from 1100
        // towards 650 hertz and grow softer.
        sound.play(drum, 0, 150, 0.6);
        sound.play(Noise{400, 1100, 0.7, 0.15}, 0.02, 1.8, 0.5);
        // The wheel clicks past its stops, slower and slower.
        for (double time = 0; time < 1.8; time += 0.05 + 0.04 * time * time)
            sound.play(block, time, 1100 - 250 * time, 0.5 - 0.2 * time);
    }},

    // Cards and chips
    {"card_start", 1.2, -22.5, [](Sound &sound) {
        // The cards are 0.035 seconds apart and shift by at most 0.01, so they never change
        // places. The last falls before 0.47, ahead of the sweep at 0.5 and the single card at
        // 0.67.
        for (int card = 0; card < 14; ++card)
            flickCard(sound, 0.035 * card + anyOf(0, 0.01), anyOf(0.4, 0.7));
        sound.play(Noise{900, 2200, 0.8, 0.6}, 0.5, 0.2, 0.4);
        flickCard(sound, 0.67, 1);
    }},
    {"card_drop", 0.3, -25, [](Sound &sound) {
        sound.play(Noise{1100, 2200, 0.8, 0.8}, 0, 0.08, 0.3);
        flickCard(sound, 0.07, 1);
    }},
    {"bet", 0.5, -25, [](Sound &sound) {
        for (const double time : {0.0, 0.07, 0.12, 0.2, 0.235})
            dropChip(sound, time, anyOf(0.5, 1));
    }},
    {"raise", 0.6, -24.5, [](Sound &sound) {
        sound.play(Noise{900, 1600, 0.6, 0.7}, 0, 0.16, 0.3);
        // Each chip is louder than the one before it, from 0.5 to 0.98.
        for (int i = 0; i < 7; ++i)
            dropChip(sound, 0.13 + 0.03 * i, 0.5 + 0.08 * i);
    }},

    // At the table
    {"join_table", 1, -25, [](Sound &sound) {
        run(sound, marimba, 0, 0.11, 0.6, {67, 72, 76});
        sound.addRoom(0.08, 0.5);
    }},
    {"door_close", 0.6, -26, [](Sound &sound) {
        sound.play(Noise{600, 1400, 0.9, 0.9}, 0, 0.1, 0.3);
        sound.play(drum, 0.1, 190, 0.7);
        sound.play(drum, 0.1, 440, 0.8);
        sound.play(Noise{1800, 800, 0.9, 0.02}, 0.1, 0.09, 0.6);
        sound.play(block, 0.17, 1175, 0.5);
        sound.addRoom(0.06, 0.4);
    }},
    {"ready", 1, -22.5, [](Sound &sound) { run(sound, bell, 0, 0.08, 0.5, {74, 81}); }},
    {"set_turn", 1, -22, [](Sound &sound) {
        // Both play the same two notes at the same moments, the marimba an octave lower.
        run(sound, vibraphone, 0, 0.1, 0.5, {76, 81});
        run(sound, marimba, 0, 0.1, 0.4, {64, 69});
    }},
    {"start_match", 1.6, -21.5, [](Sound &sound) {
        sound.play(drum, 0, 75, 1);
        run(sound, zither, 0, 0.1, 0.35, {62, 67, 69, 74});
        chord(sound, bell, 0.4, 1, 0.2, {74, 79, 86});
        sound.addRoom(0.1, 0.8);
    }},
    {"taxiu_shake", 1.8, -22.5, [](Sound &sound) {
        // The sine without its sign has five humps a second. After the first second the force
        // falls in a line from 0.64 to about 0.04; the loop ends before 1.8, where it would reach
        // zero.
        for (double time = 0; time < 1.75; time += anyOf(0.02, 0.055)) {
            // The hand moves to and fro five times a second, and then lets the coins settle.
            const double force = time < 1 ? std::abs(std::sin(time * 5 * 3.1416)) : 0.8 * (1.8 - time);
            sound.play(bowl, time, anyOf(900, 1400), force * anyOf(0.4, 1));
            sound.play(chip, time, anyOf(1100, 1500), force);
        }
        sound.addRoom(0.05, 0.3);
    }},
    {"open_bowl", 0.8, -21.5, [](Sound &sound) {
        sound.play(Noise{500, 2200, 0.7, 0.5}, 0, 0.25, 0.3);
        sound.play(bowl, 0.06, 880, 0.7);
        sound.play(bell, 0.08, 880, 0.25);
        sound.addRoom(0.1, 0.7);
    }},
    {"CountDown", 4, -22.5, [](Sound &sound) {
        // High and low take turns every half second. The sixth tick, at 2.5, is a low one, and the
        // bell rings on it.
        for (int tick = 0; tick < 6; ++tick)
            sound.play(block, 0.5 * tick, tick % 2 ? 784 : 1047, 0.7);
        sound.play(bell, 2.5, 1047, 0.4);
    }},

    // Won and lost
    {"win", 1.6, -18.8, [](Sound &sound) {
        // The bells double the marimba an octave higher. Four steps of 0.1 end at 0.4, just where
        // the brass comes in.
        run(sound, marimba, 0, 0.1, 0.5, {67, 72, 76, 79});
        run(sound, bell, 0, 0.1, 0.25, {79, 84, 88, 91});
        chord(sound, brass, 0.4, 0.6, 0.15, {72, 76, 79, 84});
        sound.addRoom(0.12, 1);
    }},
    {"phom_win", 2, -18.5, [](Sound &sound) {
        run(sound, zither, 0, 0.055, 0.3, {60, 62, 64, 67, 69, 72, 74, 76, 79, 81});
        chord(sound, zither, 0.6, 2, 0.2, {60, 72, 79, 84});
        chord(sound, brass, 0.6, 0.8, 0.13, {67, 72, 76, 79});
        run(sound, bell, 0.7, 0.1, 0.2, {88, 91, 96});
        sound.addRoom(0.12, 1.2);
    }},
    {"lost", 1.8, -21.5, [](Sound &sound) {
        run(sound, electricPiano, 0, 0.2, 0.5, {79, 76, 74});
        chord(sound, electricPiano, 0.6, 1, 0.35, {57, 69, 72});
        sound.addRoom(0.12, 0.9);
    }},
    {"missed", 0.8, -25, [](Sound &sound) { run(sound, marimba, 0, 0.13, 0.6, {74, 69}); }},
    {"win_1", 1.4, -20, [](Sound &sound) {
        run(sound, marimba, 0, 0.08, 0.5, {69, 72, 76, 81, 84});
        pourCoins(sound, 0.2, 0.7, 18, 0.15);
        sound.addRoom(0.12, 0.8);
    }},
    {"win_2", 1.6, -20, [](Sound &sound) {
        run(sound, zither, 0, 0.08, 0.4, {62, 69, 67, 69, 72, 74});
        run(sound, bell, 0.4, 0.12, 0.25, {81, 86, 91});
        sound.addRoom(0.14, 1);
    }},
    {"win_3", 2, -20, [](Sound &sound) {
        run(sound, vibraphone, 0, 0.09, 0.4, {72, 76, 79, 86, 91});
        // Bubbles
        for (const double time : {0.1, 0.22, 0.3, 0.46, 0.52, 0.66})
            sound.play(Noise{500, 2600, 0.08, 0.4}, time, 0.07, 4);
        sound.addRoom(0.12, 0.9);
    }},
    {"win_line_1", 1, -22.5, [](Sound &sound) { ringLine(sound, 69); }},
    {"win_line_2", 1, -22.5, [](Sound &sound) { ringLine(sound, 72); }},
    {"win_line_3", 1, -22.5, [](Sound &sound) { ringLine(sound, 74); }},
    {"win_line_4", 1, -22.5, [](Sound &sound) { ringLine(sound, 79); }},
    {"win_line_5", 1, -22.5, [](Sound &sound) { ringLine(sound, 81); }},
    {"big_win_1", 2.8, -18.3, [](Sound &sound) {
        // The three big wins share length and loudness, so any can stand for another. They differ
        // in pace and tune.
        celebrate(sound, 0.11, {67, 67, 67, 72}, {60, 67, 72, 76, 79}, {84, 88, 91, 96, 91, 96, 100});
    }},
    {"big_win_2", 2.8, -18.3, [](Sound &sound) {
        celebrate(sound, 0.07, {62, 67, 69, 74, 79, 81}, {55, 67, 74, 79, 86}, {98, 93, 91, 86, 91, 93, 98});
    }},
    {"big_win_3", 2.8, -18.3, [](Sound &sound) {
        celebrate(sound, 0.16, {76, 74, 76}, {60, 64, 69, 74, 79}, {88, 93, 86, 91, 88, 93, 96});
    }},
    {"congratulations", 5, -16, [](Sound &sound) {
        // Nine calls put the chord at 0.99 and sixteen bells make it last 2.56 seconds. The 80
        // coins start between 1.19 and about 4.52, which the five seconds still hold.
        celebrate(sound, 0.11, {67, 72, 76, 72, 76, 79, 76, 79, 84}, {60, 67, 72, 76, 79, 84, 88},
                  {84, 88, 91, 96, 91, 96, 100, 96, 91, 96, 100, 103, 100, 96, 91, 96});
    }},
};
