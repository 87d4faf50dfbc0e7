#pragma once

#include "engine/ui/layout/theme.h"

/// The colour that tells whether a figure rose, stayed or fell. The game records no such changes, so all have stayed.
class StatsChangeManager
{
public:
    static engine::Color QueryStatChange(std::string_view /*statId*/, std::string_view /*recordId*/)
    {
        return engine::Theme::Get("text");
    }
};
