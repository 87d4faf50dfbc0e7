#pragma once

#include "match/tactics/tactic_settings.h"

class Staff;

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

/// The stronger his personality, from 1 to 5, the less a manager puts up with in one match. Who only stands in has no
/// team of his own.
Verdict VerdictOf(const Staff* manager, int cost, int costSoFar);
}
