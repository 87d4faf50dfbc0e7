#pragma once

#include <vector>

class Club;

enum class SquadTalk { PraisePerformance, Encourage, DemandImprovements, Discipline, SetTargets, DayOff };

/// What a manager can say to his squad between matches. Each talk needs its occasion, and wears out when repeated.
class SquadTalks
{
public:
    static constexpr int fixturesToCheck = 4;
    static constexpr int managerPraiseCooldown = 4; // weeks, for every talk that has a cooldown
    static constexpr int kMatchesBeforeFirstTalk = 5;

    static bool IsOffered(SquadTalk talk);
    static std::vector<SquadTalk> Offered();
    /// Nothing happens when it isn't offered. A day off is booked in the diary, which opens for it.
    static void Hold(SquadTalk talk);
    static float ExpectedPointsPerGame(const Club& club);
};
