#pragma once

#include "highlight/highlight.h"
#include "world/of_career.h"
#include "world/records/football.h"

#include <memory>

class MatchSquad;

/// Keeps the last touches of the user's match, and the moves that are worth another look.
class MatchTouch
{
public:
    using Flags = HVQEngine::EEventFlags;

    /// The moves that the user has not seen, and those that he has.
    static inline auto& highlights = OfCareer<std::vector<std::shared_ptr<Highlight>>>();
    static inline auto& highlightsAll = OfCareer<std::vector<std::shared_ptr<Highlight>>>();
    /// The log that is being kept. It goes on growing, recorded or not, until the next one starts.
    static inline auto& currentHighlight = OfCareer<std::shared_ptr<Highlight>>();
    static inline std::array<int, 2> teamGoals{};
    /// The touch that is being played. What isn't set anew stays from the touch before.
    static inline HVQEngine::PossessionPhase current;

    static void StartMatch(bool live);
    static void StartLogging(const MatchSquad& home, const MatchSquad& away, int homeGoals, int awayGoals, int period);
    static void RecordHighlight(int tick, bool seen);
    static FormationID GetClosestMatchDisplayFormation(FormationID forFormation);

    static void ClearFlags() { current.action = current.outcome = Flags::None; }
    static void SetPlayer(int player, int team)
    {
        current.playerIndex = player;
        current.team = team;
    }
    static void SetPlayerTo(int player) { current.targetPlayerIndex = player; }
    static void SetCurrentPosition(PitchCoord coord)
    {
        current.stX = coord.x;
        current.stY = coord.y;
    }
    static void SetActionPosition(PitchCoord coord)
    {
        current.atX = coord.x;
        current.atY = coord.y;
    }
    static void AddActionFlags(Flags flags) { current.action = current.action | flags; }
    static void AddOutcomeFlags(Flags flags) { current.outcome = current.outcome | flags; }
    /// Ends the touch; only a live match asks to keep it.
    static void AddCurrent(bool record);
};
