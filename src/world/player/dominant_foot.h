#pragma once

#include "world/records/player.h"

/// The foot that he kicks with, whichever side he prefers.
inline bool IsLeftFooted(const Player& player)
{
    return player._dominantFoot == Side::Left || player._dominantFoot == Side::LeftPrefersRight;
}
