#pragma once

#include "tools/models/bodies/tailor.h"

namespace bodies
{
constexpr int kOutfits = 16;

/// The top that drawings/clothes.svg shows for that number, with the skin that it leaves bare.
Garment Outfit(Physique physique, int clothes);

struct Pattern
{
    const char* name;
    void (*cut)(Tailor&);
};
/// All else that is worn: lower garments, shoes, hands, kits, the microphone.
std::vector<Pattern> PatternsFor(Gender gender);

/// One digit on the back of a kit. `place` is -1 for the tens, 1 for the units and 0 for a digit that stands alone.
Surface Digit(Physique physique, int place, int digit);
}
