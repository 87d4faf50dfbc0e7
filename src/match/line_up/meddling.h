#pragma once

#include "match/tactics/tactic_settings.h"

/// What it costs to overrule a manager. A director or chairman hears of the sum after the match.
namespace Meddling
{
constexpr int tacticsChangedCost = 4, formationChangedCost = 6, teamChangedCost = 6;

/// Each is paid once, however much of it has changed.
inline int GetChangesCost(const TacticSettings& baseline, const TacticSettings& now, bool isTeamChanged)
{
    return (now.HasSameApproach(baseline) ? 0 : tacticsChangedCost) +
           (now.formation == baseline.formation ? 0 : formationChangedCost) + (isTeamChanged ? teamChangedCost : 0);
}

enum class Verdict { NoChanges, ChangesAcceptable, NotHappy, TooMuchInterference };

/// The stronger his personality, from 1 to 5, the less a manager puts up with in one match.
inline Verdict VerdictOf(int personality, int cost, int costSoFar)
{
    const int total = cost + costSoFar, patience = personality > 0 ? 15 / personality : 0;
    if (cost < 1)
        return Verdict::NoChanges;
    return total < patience       ? Verdict::ChangesAcceptable
           : total < patience + 6 ? Verdict::NotHappy
                                  : Verdict::TooMuchInterference;
}
}
