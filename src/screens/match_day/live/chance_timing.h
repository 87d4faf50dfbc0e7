#pragma once

#include "match/match_engine.h"

/// The engine decides a shot in no time. Picture and sound draw it out: seconds from the event to the strike, and to
/// what comes of it.
struct ChanceTiming
{
    float strike, outcome;

    static ChanceTiming Of(ShotType shotType, bool isGoal, bool isShootOut)
    {
        if (shotType == ShotType::Corner)
            return {0.75f, isGoal ? 1 : 1.5f};
        return {0, isShootOut ? 1 : 0.5f};
    }
};
