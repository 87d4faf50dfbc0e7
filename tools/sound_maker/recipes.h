#pragma once

#include "sound.h"

#include <span>

struct Recipe
{
    /// Sounds of one kind are equally loud. Beds and music are loops.
    enum Kind { Tick, Cue, Match, Chorus, Ring, Bed, Music };

    const char* name; // as in SFX
    Kind kind;
    Sound (*make)();

    Sound Finished() const;
};

std::span<const Recipe> Recipes();
