#pragma once

#include <string_view>

/// The style that tells whether a figure rose, stayed or fell. The game records no such changes, so all have stayed.
class StatsChangeManager
{
public:
    static std::string_view QueryStatChange(std::string_view /*statId*/, int /*recordId*/) { return ""; }
};
