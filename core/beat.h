#pragma once

#include "engine/routine.h"

#include <cmath>

inline constexpr double BeatsPerSecond = 30;

// For what moves all the time: it moves thirty times a second at most, and always together with
// the others, since a frame costs more than what moves in it.
inline RoutineWait nextBeat()
{
    const double now = FrameClock::instance().time();
    return seconds((std::round(now * BeatsPerSecond) + 1) / BeatsPerSecond - now);
}
