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

    /// The hosts wear their own colours, the visitors their away kit. When its shirt is too like the hosts', they wear
    /// their own colours; when that is too, the same turned round; and at last white or black.
    static std::array<MatchKit, 2> ForMatch(const Club& home, const Club& away);
    static bool ColorClash(engine::Color hC, engine::Color ac);
    /// Maps and bars have room for one colour of each side. Where that would be the same, the hosts show their
    /// pattern's: black and white stripes are white beside a black shirt.
    static std::array<engine::Color, 2> MainColours(const MatchKit& hosts, const MatchKit& visitors);
};
