#pragma once

#include "engine/core/color.h"

#include <array>
#include <cstdint>

class Club;

/// What a side wears in a match.
struct MatchKit
{
    std::int8_t kitStyle = 0;
    engine::Color color1, color2, color3; // shirt, its pattern, shorts
    bool operator==(const MatchKit&) const = default;

    /// The hosts wear their own colours. The visitors wear their away kit; when that clashes their own colours; and
    /// when those do too, white or black.
    static std::array<MatchKit, 2> ForMatch(const Club& home, const Club& away);
    /// Too much alike for anybody, or for somebody who can't tell red from green.
    static bool ColorClash(engine::Color hC, engine::Color ac);
};
