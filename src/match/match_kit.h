#pragma once

#include "world/util/color.h"

#include <cstdint>

/// What a side wears in a match.
struct MatchKit
{
    std::int8_t kitStyle = 0;
    Color color1, color2, color3;
};
