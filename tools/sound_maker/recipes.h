#pragma once

#include "sound.h"

#include <span>

struct Recipe
{
    /// Sounds of one kind are equally loud; nothing in a match is louder than a goal. Beds and music are loops.
    enum Kind { Tick, Cue, Goal, Chorus, Ring, Bed, Music };

    const char* name; // as in SFX
    Kind kind;
    Sound (*make)();

    Sound Finished() const;
};

std::span<const Recipe> Recipes();
