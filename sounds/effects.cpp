#include "sounds/clips.h"
#include "sounds/instruments.h"

#include <cmath>

namespace {

using Notes = std::initializer_list<double>;

// One note after the other.
void run(Sound &sound, const Instrument &instrument, double at, double step, double gain,
         Notes notes)
{
    for (const double note : notes) {
        sound.play(instrument, at, hertz(note), gain);
        at += step;
    }
}

void chord(Sound &sound, const Instrument &instrument, double at, double seconds, double gain,
           Notes notes)
{
    for (const double note : notes)
        sound.play(instrument, at, hertz(note), gain, seconds);
}

void dropChip(Sound &sound, double at, double gain)
{
    sound.play(chip, at, anyOf(2100, 2700), gain);
    sound.play(drum, at, 260, gain * 0.2);
    sound.play(Noise{3000, 4500, 0.8, 0.05}, at, 0.015, gain);
}

void flickCard(Sound &sound, double at, double gain)
{
    sound.play(Noise{1500, 3600, 0.9, 0.1}, at, 0.035, gain);
    sound.play(drum, at + 0.01, 190, gain * 0.15);
}

void pourCoins(Sound &sound, double at, double seconds, int count, double gain)
{
    for (int i = 0; i < count; ++i)
        sound.play(coin, at + seconds * anyOf(0, 1), anyOf(2500, 4300), gain * anyOf(0.3, 1));
}

void rattle(Sound &sound, double at, double seconds, double gain)
{
    for (double time = 0; time < seconds; time += anyOf(0.02, 0.055)) {
        // The hand moves to and fro five times a second.
        const double swing = std::abs(std::sin(time * 5 * 3.1416));
        sound.play(bowl, at + time, anyOf(1150, 1900), gain * swing * anyOf(0.4, 1));
        sound.play(chip, at + time, anyOf(1700, 2300), gain * swing);
    }
}

void ringLine(Sound &sound, double note)
{
    run(sound, bell, 0, 0.07, 0.4, {note, note + 7});
}

// Trumpets and bells, and the money that comes with them.
void celebrate(Sound &sound, Notes call, Notes finale, Notes bells)
{
    constexpr double Step = 0.11;
    run(sound, zither, 0, Step, 0.25, call);
    double at = 0;
    for (const double note : call) {
        sound.play(brass, at, hertz(note), 0.3, Step);
        at += Step;
    }
    sound.play(drum, at, 82, 1);
    chord(sound, brass, at, 1.1, 0.2, finale);
    run(sound, bell, at + 0.15, 0.09, 0.16, bells);
    pourCoins(sound, at + 0.2, 1.5, 34, 0.2);
    sound.addRoom(0.12, 1.2);
}

} // namespace

const std::vector<Clip> effects{
    // Buttons
    {"button_click", 0.12, -24.8, [](Sound &sound) {
        sound.play(block, 0, 920, 0.8);
        sound.play(marimba, 0.004, 460, 0.25, 0.03);
    }},
    {"sl7_click", 0.16, -23.7, [](Sound &sound) {
        sound.play(block, 0, 1250, 0.7);
        sound.play(bell, 0.01, 1250, 0.2, 0.05);
    }},
    {"sl7_miss", 0.45, -23.4, [](Sound &sound) {
        run(sound, marimba, 0, 0.09, 0.6, {76, 71, 64});
        sound.addRoom(0.08, 0.4);
    }},
    {"mnp_spin_auto", 0.3, -24.8, [](Sound &sound) {
        sound.play(block, 0, 700, 0.8);
        run(sound, bell, 0.03, 0.07, 0.35, {79, 86});
    }},
    {"spin", 1.3, -20.0, [](Sound &sound) {
        sound.play(drum, 0, 120, 0.9);
        sound.play(Noise{500, 2400, 0.7, 0.25}, 0.02, 1.2, 1);
        // The wheel clicks past its stops, slower and slower.
        for (double time = 0.06; time < 1.15; time += 0.032 + 0.05 * time * time)
            sound.play(block, time, 1500 - 500 * time, 0.5 - 0.3 * time);
    }},

    // Cards and chips
    {"card_start", 0.8, -20.1, [](Sound &sound) {
        for (int card = 0; card < 14; ++card)
            flickCard(sound, 0.035 * card + anyOf(0, 0.01), anyOf(0.4, 0.7));
        sound.play(Noise{1200, 3200, 0.8, 0.6}, 0.5, 0.2, 0.4);
        flickCard(sound, 0.67, 0.9);
    }},
    {"card_drop", 0.2, -19.9, [](Sound &sound) {
        sound.play(Noise{2200, 3600, 0.8, 0.8}, 0, 0.08, 0.3);
        flickCard(sound, 0.07, 1);
    }},
    {"bet", 0.4, -21.0, [](Sound &sound) {
        for (const double time : {0.0, 0.07, 0.12, 0.2, 0.235})
            dropChip(sound, time, anyOf(0.5, 1));
    }},
    {"raise", 0.45, -19.0, [](Sound &sound) {
        sound.play(Noise{1800, 3000, 0.6, 0.7}, 0, 0.16, 0.3);
        for (int i = 0; i < 7; ++i)
            dropChip(sound, 0.13 + 0.03 * i, 0.5 + 0.08 * i);
    }},

    // At the table
    {"join_table", 0.5, -23.3, [](Sound &sound) {
        run(sound, marimba, 0, 0.11, 0.6, {67, 72, 76});
        sound.addRoom(0.08, 0.5);
    }},
    {"door_close", 0.5, -18.9, [](Sound &sound) {
        sound.play(Noise{300, 700, 0.9, 0.9}, 0, 0.1, 0.3);
        sound.play(drum, 0.1, 95, 1);
        sound.play(drum, 0.1, 210, 0.5);
        sound.play(Noise{900, 400, 0.9, 0.02}, 0.1, 0.09, 0.6);
        sound.play(block, 0.17, 1300, 0.2);
        sound.addRoom(0.06, 0.4);
    }},
    {"ready", 0.45, -23.5, [](Sound &sound) { run(sound, bell, 0, 0.08, 0.5, {74, 81}); }},
    {"set_turn", 0.5, -22.4, [](Sound &sound) {
        run(sound, vibraphone, 0, 0.1, 0.5, {76, 83});
        run(sound, marimba, 0, 0.1, 0.4, {64, 71});
    }},
    {"start_match", 1.1, -19.5, [](Sound &sound) {
        sound.play(drum, 0, 75, 1);
        run(sound, zither, 0, 0.1, 0.35, {62, 67, 69, 74});
        chord(sound, bell, 0.4, 1, 0.2, {74, 79, 86});
        sound.addRoom(0.1, 0.8);
    }},
    {"taxiu_shake", 1.8, -19.7, [](Sound &sound) {
        rattle(sound, 0, 1.6, 0.4);
        sound.addRoom(0.05, 0.3);
    }},
    {"open_bowl", 0.8, -19.8, [](Sound &sound) {
        sound.play(Noise{500, 2200, 0.7, 0.5}, 0, 0.25, 0.3);
        sound.play(bowl, 0.06, 980, 0.7);
        sound.play(bell, 0.08, 980, 0.25);
        sound.addRoom(0.1, 0.7);
    }},
    {"CountDown", 3, -22.8, [](Sound &sound) {
        for (int tick = 0; tick < 6; ++tick)
            sound.play(block, 0.5 * tick, tick % 2 ? 780 : 1040, 0.7);
        sound.play(bell, 2.5, 1040, 0.3);
    }},

    // Won and lost
    {"win", 1.6, -18.4, [](Sound &sound) {
        run(sound, marimba, 0, 0.1, 0.5, {67, 72, 76, 79});
        run(sound, bell, 0, 0.1, 0.25, {79, 84, 88, 91});
        chord(sound, brass, 0.4, 0.6, 0.15, {72, 76, 79, 84});
        sound.addRoom(0.12, 1);
    }},
    {"phom_win", 2, -16.9, [](Sound &sound) {
        run(sound, zither, 0, 0.055, 0.3, {62, 64, 67, 69, 71, 74, 76, 79, 81, 83});
        chord(sound, zither, 0.6, 2, 0.2, {67, 74, 79, 86});
        chord(sound, brass, 0.6, 0.8, 0.13, {67, 71, 74, 79});
        run(sound, bell, 0.7, 0.1, 0.2, {91, 95, 98});
        sound.addRoom(0.12, 1.2);
    }},
    {"lost", 1.3, -20.9, [](Sound &sound) {
        run(sound, electricPiano, 0, 0.2, 0.5, {67, 65, 63});
        chord(sound, electricPiano, 0.6, 1, 0.35, {48, 55, 60});
        sound.addRoom(0.12, 0.9);
    }},
    {"missed", 0.5, -23.6, [](Sound &sound) { run(sound, marimba, 0, 0.13, 0.6, {62, 57}); }},
    {"win_1", 1.2, -20.0, [](Sound &sound) {
        run(sound, marimba, 0, 0.08, 0.5, {69, 72, 76, 81, 84});
        pourCoins(sound, 0.2, 0.7, 18, 0.15);
        sound.addRoom(0.12, 0.8);
    }},
    {"win_2", 1.3, -19.8, [](Sound &sound) {
        run(sound, zither, 0, 0.08, 0.4, {62, 63, 66, 67, 69, 74});
        run(sound, bell, 0.4, 0.12, 0.25, {86, 90, 93});
        sound.addRoom(0.14, 1);
    }},
    {"win_3", 1.3, -19.8, [](Sound &sound) {
        run(sound, vibraphone, 0, 0.09, 0.4, {72, 76, 78, 83, 88});
        // Bubbles
        for (const double time : {0.1, 0.22, 0.3, 0.46, 0.52, 0.66})
            sound.play(Noise{500, 2600, 0.08, 0.4}, time, 0.07, 4);
        sound.addRoom(0.12, 0.9);
    }},
    {"win_line_1", 0.6, -22.5, [](Sound &sound) { ringLine(sound, 72); }},
    {"win_line_2", 0.6, -22.4, [](Sound &sound) { ringLine(sound, 74); }},
    {"win_line_3", 0.6, -22.2, [](Sound &sound) { ringLine(sound, 77); }},
    {"win_line_4", 0.6, -22.0, [](Sound &sound) { ringLine(sound, 79); }},
    {"win_line_5", 0.6, -21.8, [](Sound &sound) { ringLine(sound, 81); }},
    {"big_win_1", 2.8, -16.7, [](Sound &sound) {
        celebrate(sound, {67, 67, 67, 72}, {60, 67, 72, 76, 79}, {84, 88, 91, 96, 91, 96, 100});
    }},
    {"big_win_2", 2.8, -16.5, [](Sound &sound) {
        celebrate(sound, {69, 74, 78, 74}, {62, 69, 74, 78, 81}, {86, 90, 93, 98, 93, 98, 102});
    }},
    {"big_win_3", 2.8, -17.0, [](Sound &sound) {
        celebrate(sound, {65, 69, 72, 74}, {65, 72, 77, 81, 84}, {89, 93, 96, 93, 96, 101, 96});
    }},
    {"congratulations", 3.2, -17.0, [](Sound &sound) {
        celebrate(sound, {67, 72, 76, 72, 76, 79}, {60, 67, 72, 76, 84},
                  {88, 91, 96, 100, 96, 91, 96, 100, 103});
    }},
};
