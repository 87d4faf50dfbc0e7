// Who marks whom: the nearest pairs first, and each marker a few yards goal side of his man.
#include "pitch/match/match.h"

namespace HVQEngine
{
void Match::ASS_UTIL_AllocateDestinations(bool bBiasGoalSide, const HVQTeam::Places& pSrcPoints,
                                          const HVQTeam::Places& pDstPoints, HVQTeam::Allocation& pDstAllocations,
                                          float fDir, int iCount)
{
    constexpr int kTaken = std::numeric_limits<int>::max(), kWrongSide = static_cast<int>(YARDSSQR(9));
    std::array<int, kOutfieldPlayers * kOutfieldPlayers> costs;
    for (int place = 0; place < iCount; ++place)
        for (int source = 0; source < iCount; ++source)
        {
            const Vector3 gap = pSrcPoints[source] - pDstPoints[place];
            costs[place * iCount + source] =
                Truncate(MagnitudeXZSqr(gap)) + (bBiasGoalSide && gap.z * fDir > 0 ? kWrongSide : 0);
        }
    for (int pair = 0; pair < iCount; ++pair)
    {
        const auto cheapest =
            static_cast<int>(std::min_element(costs.begin(), costs.begin() + iCount * iCount) - costs.begin());
        const int place = cheapest / iCount, source = cheapest % iCount;
        pDstAllocations[source] = place;
        for (int other = 0; other < iCount; ++other)
            costs[place * iCount + other] = costs[other * iCount + source] = kTaken;
    }
}

/// At a free kick markers count from where they are going, and nobody is running yet.
void HVQTeam::PairUp(bool byDestination)
{
    Places markers;
    for (int i = 0; i < kOutfieldPlayers; ++i)
    {
        const HVQPlayer &own = *Outfield()[i], &other = *opposing->Outfield()[i];
        markers[i] = OnGround(glm::mix(byDestination ? own.vDest : own.vPos, own.vFormPos, 0.125f));
        vDestArray[i] = byDestination && !other.TestFlags(PLYR_SENTOFF) ? other.vDest : other.vPos;
        // Men in a wall are put far off the pitch, so that they are paired last.
        if (own.TestFlags(PLYR_NOMARK))
            markers[i].x = -600;
        if (other.TestFlags(PLYR_NOMARK))
            vDestArray[i].x = -660;
    }
    Allocation men;
    Match::ASS_UTIL_AllocateDestinations(!byDestination, markers, vDestArray, men, fAttackDir);

    for (int i = 0; i < kOutfieldPlayers; ++i)
    {
        Vector3& place = vDestArray[i];
        const float farFromBox = ClampedProportionBetween(YARDS(40), YARDS(10), place.z * opposing->fAttackDir);
        place += Normalized(DefendingGoalPosition() - place) * YARDS(3 + 4 * farFromBox);
        if (!byDestination)
            place += 25.0f * OnGround(opposing->Outfield()[i]->vVel);
        Outfield()[i]->iMarking = men[i];
    }
}
}
