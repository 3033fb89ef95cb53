/*
 * Describes each instrument as a sum of partials, which the effects and the music play at a pitch
 * of their choice. Only ratios are stored, so one instrument serves for every note: the bell
 * played at 880 hertz also sounds at 1760 and about 2429.
 */
#pragma once

#include "sounds/synth.h"

// Ringing things: pitch of each partial against the first, its share, and how long it rings.
inline const Instrument marimba{{{1, 1, 0.3}, {3.93, 0.25, 0.07}, {9.4, 0.08, 0.02}}};
inline const Instrument vibraphone{{{1, 1, 1.1}, {4, 0.18, 0.3}, {10, 0.04, 0.05}}, 0.003};
inline const Instrument bell{
    {{1, 1, 0.5}, {2, 0.3, 0.35}, {2.76, 0.25, 0.2}, {5.4, 0.12, 0.1}, {8.9, 0.05, 0.04}}};
// Partials at whole multiples, as of a string, give a clear pitch. The bell, chip, coin and bowl
// have uneven ones and sound like metal or clay.
inline const Instrument zither{{{1, 1, 0.6}, {2, 0.7, 0.4}, {3, 0.45, 0.25}, {4, 0.3, 0.18},
                                {5, 0.2, 0.13}, {6, 0.12, 0.1}, {7, 0.08, 0.08}}};
inline const Instrument guitar{
    {{1, 1, 0.6}, {2, 0.5, 0.35}, {3, 0.28, 0.2}, {4, 0.12, 0.12}, {5, 0.06, 0.08}}, 0.002};
inline const Instrument electricPiano{
    {{1, 0.8, 0.9}, {1.003, 0.3, 0.8}, {2, 0.3, 0.5}, {3, 0.15, 0.3}, {4, 0.08, 0.2},
     {7.1, 0.08, 0.04}}, 0.004};
inline const Instrument bass{
    {{1, 1, 0.45}, {2, 0.5, 0.3}, {3, 0.22, 0.15}, {4, 0.1, 0.08}, {5, 0.05, 0.05}}, 0.008};
inline const Instrument brass{{{1, 0.5, 2}, {1.004, 0.4, 2}, {2, 0.4, 1.6}, {2.007, 0.35, 1.6},
                               {3, 0.5, 1.1}, {4, 0.35, 0.8}, {5, 0.22, 0.5}, {6, 0.14, 0.35},
                               {7, 0.08, 0.25}}, 0.03};
// Three partials lie almost on the same pitch and beat against each other, like several players.
// At 440 hertz the first two are 1.76 hertz apart, so they swell nearly twice a second.
inline const Instrument strings{{{1, 0.4, 9}, {1.004, 0.4, 9}, {0.9965, 0.4, 9}, {2, 0.15, 6},
                                 {2.007, 0.12, 6}, {3, 0.05, 4}}, 0.7};
inline const Instrument flute{
    {{1, 0.75, 4}, {1.006, 0.25, 4}, {2, 0.25, 2}, {2.013, 0.1, 2}, {3, 0.1, 1}}, 0.09};

// What lies on a casino table.
inline const Instrument chip{
    {{1, 1, 0.022}, {1.58, 0.6, 0.015}, {2.24, 0.3, 0.01}, {3.1, 0.12, 0.006}}};
inline const Instrument coin{
    {{1, 1, 0.11}, {1.34, 0.6, 0.09}, {2.1, 0.4, 0.05}, {2.9, 0.2, 0.03}}};
inline const Instrument bowl{
    {{1, 1, 0.13}, {1.87, 0.7, 0.09}, {2.93, 0.5, 0.06}, {4.3, 0.3, 0.03}}};
inline const Instrument block{{{1, 1, 0.03}, {2.4, 0.4, 0.012}, {4.1, 0.15, 0.006}}};
inline const Instrument drum{{{1, 1, 0.12}, {1.59, 0.5, 0.07}, {2.14, 0.25, 0.04}}, 0.002};
