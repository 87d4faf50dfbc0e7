#pragma once
// What a player sees when he looks around: how near and how dangerous the opponents are in each of eight sectors.

#include "pitch/basics/umaths.h"

namespace HVQEngine
{
class HVQPlayer;

struct ThreatTable
{
    using BySector = std::array<int, 8>;
    /// The squared distance of an opponent who isn't there.
    static constexpr int kNobody = 44100;
    /// The score of a sector that a line closes off.
    static constexpr int kClosed = 6;

    const HVQPlayer* pOwner = nullptr;
    Vector3 vPos{};
    int iFwdDir = 0, iGoalDir = 0;
    BySector iDirScores{}, iPCount{};
    BySector iDirDistancesSq{}, iDirToP{}; // of its nearest opponent
    std::array<const HVQPlayer*, 8> dirNearest{};
    BySector iOrder{}; // the sector with the nearest opponent first
    int iTotal = 0, iTotalInFront = 0, iTotalGoalSide = 0, iTotalFrontOrGoal = 0;
    int iPlayersInFront = 0, iPlayersGoalSide = 0, iPlayersCloseGoalSide = 0;
    float fNearest = kNobody, fNearestInFront = kNobody, fNearestGoalSide = kNobody; // squared
    int iNearestInFrontDir = 0;
    const HVQPlayer *pNearest = nullptr, *pNearestGoalSide = nullptr, *pIntercept = nullptr;
    int iLowest = 0;

    void Assess(const HVQPlayer& owner, int side);
    /// The freest of `range` sectors around the preferred one; of equals, the nearest to the current one.
    int GetLowest(int preferred, int current, int range);

private:
    void Prep(const HVQPlayer& owner);
    void AssessPlayer(const HVQPlayer& opponent);
    int Spread(int score, int dir, float distanceSq);
    void Finalise(int side);
};

/// From a sector outwards, to either side in turn.
constexpr int iSA[] = {0, 1, -1, 2, -2, 3, -3, 4};
}
