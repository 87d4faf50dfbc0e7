#pragma once

#include "world/records/player.h"

/// For somebody who grows up in that position.
Side DrawFoot(PlayingPosition position);

/// The foot that he kicks with, whichever side he prefers.
inline bool IsLeftFooted(const Player& player)
{
    return player._dominantFoot == Side::Left || player._dominantFoot == Side::LeftPrefersRight;
}
