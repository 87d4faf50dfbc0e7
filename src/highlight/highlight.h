#pragma once

#include "highlight/possession_phase.h"

#include <array>
#include <optional>
#include <vector>

/// What the pitch needs to know of a player.
struct HighlightPlayer
{
    int playerID = 0;
    int avatarID = 0;
    int shirtNumber = 0;
    int dominantFoot = 0; // 1 and 3 kick with the right foot, 0 and 2 with the left
};

/// One recorded move: a script that the pitch re-enacts, the same way every time.
struct Highlight
{
    /// By slot, the goalkeeper first; none for a player who was sent off.
    using LineUp = std::array<std::optional<HighlightPlayer>, 11>;

    int seed = 0;
    int matchPeriod = 0; // 1 and 2, then 3 and 4 in extra time, 5 in a shoot-out
    int matchTick = 0;
    int homeScore = 0, awayScore = 0;         // before the move
    int homeFormation = 0, awayFormation = 0; // the number of a preset formation, 0 to 20
    std::vector<HVQEngine::PossessionPhase> touches;
    LineUp homeTeamPlayers, awayTeamPlayers;

    const HVQEngine::PossessionPhase& LastTouch() const { return touches.back(); }
};
