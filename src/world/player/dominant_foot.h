#pragma once

#include "world/records/player.h"

/// One player in four has a strong left foot, some of the others use it now and then.
Side DrawFoot();

/// The foot that he kicks with, whichever side he prefers.
inline bool IsLeftFooted(const Player& player)
{
    return player._dominantFoot == Side::Left || player._dominantFoot == Side::LeftPrefersRight;
}
