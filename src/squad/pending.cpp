// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "squad/match_readiness.h"

[[gnu::weak]] bool MatchReadiness::DoPlayersNeedPreMatchTreatments(const Fixture*)
{
    PENDING("MatchReadiness::DoPlayersNeedPreMatchTreatments");
    return false;
}
