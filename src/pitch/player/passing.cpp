// When the recorded pass is played: the receiver is ready, it is within range, and nobody could cut it out.
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
/// After so many ticks on the ball he plays it whether his man is ready or not.
constexpr int kWaitsForRunner = 210;
}

void PAI::ProcessPassing()
{
    HVQPlayer& to = *pTeam->pPlayers[Director::GetCurrent()->targetPlayerIndex];
    if (&to == pPlayer)
        return Director::EndCurrent();
    if (pPlayer->fIntercept >= 10 || (!to.wantsPass && iTicksOnBall <= kWaitsForRunner))
        return;
    // Once he has made up his mind he keeps his eye on the runner, until his foot can get to the ball.
    if (CheckAttempt(EAttemptAction::Pass))
        return AimAt(to);
    if (AssessPass(to))
        iPassType = PASSTYPES::TO_FEET;
    else if (iPassType != PASSTYPES::LEAD_FWD)
        return;
    Attempt(EAttemptAction::Pass);
}

/// A runner who is going behind the back line can be led with a lofted ball.
void PAI::DecidePassTypes(HVQPlayer& pTo)
{
    const bool isGoingBehind =
        (pTo.vDest.z - pTeam->opposing->Form_GetTeamBackLineFormPosZ()) * pPlayer->fAttackDir > 0;
    iPassType = isGoingBehind ? PASSTYPES::LEAD_FWD : PASSTYPES::TO_FEET;
    tPass.pPassTarget = &pTo;
}

void PAI::AimAt(HVQPlayer& pTo)
{
    Match::GetBall().vPassTarget = tPass.vPassTarget =
        Pitch::Inside(HVQBall::Ball_PassGetTarget(*pPlayer, pTo, false), YARDS(4));
    tPass.iPassDir = pPlayer->Dir2Pos(tPass.vPassTarget);
    tPass.fPassDist = glm::distance(pPlayer->vPos, tPass.vPassTarget);
}

bool PAI::AssessPass(HVQPlayer& pTo)
{
    DecidePassTypes(pTo);
    AimAt(pTo);
    if (PAI_GetAngleFlags() == 0)
        return false;
    const bool isSafe =
        PAI_PassLong(tPass.fPassDist) || (PAI_PassPossible(tPass.fPassDist) && PAI_GetPassBlockers() == 0);
    return isSafe && Rand_GetRange(kPlayStream, 100) < 90;
}

int PAI::PAI_GetAngleFlags() const
{
    const int off = AbsAngleDiff(tPass.iPreferredDir, tPass.iPassDir);
    return (off <= tPass.iPassGoodRange ? AI_PF_DIRGOOD : 0) | (off <= 2 * tPass.iPassGoodRange ? AI_PF_DIROK : 0);
}

/// Too far to go along the ground, so it goes over everybody.
bool PAI::PAI_PassLong(float fPassDist) const
{
    return fPassDist >
           YARDS(18) + pPlayer->pDat.GetAbilityFloat(Ability::Passing) * YARDS(6) + (iPressure == 0 ? YARDS(10) : 0);
}

int PAI::PAI_GetPassBlockers() const
{
    return PAI_GetBlockingPlayers(Normalized(tPass.vPassTarget - Match::GetBallPosition()), tPass.fPassDist,
                                  Match::GetBallQ().IterateTime(16).vPosition);
}

int PAI::PAI_GetBlockingPlayers(Vector3 pDir, float fPassDist, Vector3 bp) const
{
    int risks = 0;
    for (int place = 0; place < kPlayersPerTeam; ++place)
    {
        const HVQPlayer& opponent = pTeam->opposing->GetPlayerNearestFromOrder(place);
        if (opponent.fBallDist > fPassDist + YARDS(3))
            break;
        risks |= PAI_PlayerTestBlocking(opponent, bp, pDir, fPassDist);
    }
    return risks;
}

/// He reacts, turns and runs to the ball's line; the ball takes 10 ticks to leave and 50 to go all the way.
int PAI::PAI_PlayerTestBlocking(const HVQPlayer& pOppTest, Vector3 bp, Vector3 pDir, float fPassDist) const
{
    const float share = DistAlongLine(pOppTest.vPos, bp, pDir) / fPassDist;
    if (share < 0 || share > 1)
        return 0;
    const float beyondReach = DistFromLine(pOppTest.vPos, bp, pDir) - YARDS(1);
    int ticks = 15 + pOppTest.TicksForDist(beyondReach);
    if (beyondReach > 0)
    {
        Vector3 onLine = pOppTest.vPos;
        NearestPointOnLine(onLine, pPlayer->vPos, pDir);
        ticks += AbsAngleDiff(pOppTest.Dir2Pos(onLine), pOppTest.iFacing) / 1024;
    }
    return share * 50 + 10 > static_cast<float>(ticks) ? AI_PF_RISKHIGH : 0;
}
}
