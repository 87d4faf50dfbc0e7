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

    /// The hosts wear their own colours. The visitors wear their away kit; when that looks like the hosts' their own
    /// colours; and when those do too, white, black or yellow.
    static std::array<MatchKit, 2> ForMatch(const Club& home, const Club& away);
    /// From the stands, where red stripes on white are white stripes on red.
    bool LooksLike(const MatchKit& other) const;
    /// Too much alike for anybody, or for somebody who can't tell red from green.
    static bool ColorClash(engine::Color hC, engine::Color ac);
};
