#pragma once

#include "sounds/synth.h"

struct Clip {
    const char *name;
    double seconds;
    double loudness; // LUFS
    void (*play)(Sound &);
};

// What is heard once, when something happens, and the pieces that run behind a scene.
extern const std::vector<Clip> effects;
extern const std::vector<Clip> music;
