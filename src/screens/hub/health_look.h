#pragma once

#include "career/desk/club_health.h"

/// A verdict as a word, a shape and a tone of the theme.
struct HealthLook
{
    const char *term, *icon, *style;

    static const HealthLook& Of(ClubHealth::Health health)
    {
        static constexpr HealthLook kLooks[] = {
            {"Poor", "alert", "bad"}, {"HealthOkay", "minus", "warn"}, {"HealthGood", "check", "good"}};
        return kLooks[static_cast<int>(health)];
    }
};
