#pragma once

#include "match/match_engine.h"

#include <glm/vec2.hpp>

class Sketch;

/// Three other pictures of the pitch. In all of them the hosts attack to the right, for the whole match.
class PitchHeatMap
{
public:
    /// Where a cell of the engine's grid lies on a drawn pitch.
    static glm::vec2 PositionEven(PitchCoord ballPos);

    static void DrawHeat(const Sketch& pitch);
    /// The first so many of the markers.
    static void DrawShots(const Sketch& pitch, std::size_t count);
    /// The players run towards where their formation wants them, with the ball where it is.
    void UpdatePlayerPositions(const MatchEngine& match, float seconds);
    void DrawPlayers(const Sketch& pitch, const MatchEngine& match) const;

private:
    std::array<std::array<std::optional<glm::vec2>, MatchSquad::kSlots>, 2> _players;
};
