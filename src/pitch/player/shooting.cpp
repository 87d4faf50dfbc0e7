// When the recorded shot is taken: within 25 yards, near its recorded place, and with some of the goal to aim at.
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
void PAIShoot::PAI_CheckShooting(PAI& ai)
{
    const HVQPlayer& player = *ai.pPlayer;
    const Vector3 ball = OnGround(Match::GetBallQ().IterateTime(16).vPosition),
                  goal = ai.pTeam->AttackingGoalPosition();
    const Vector3 toLeft = goal - Vector3(Pitch::kPost, 0, 0) - ball,
                  toRight = goal + Vector3(Pitch::kPost, 0, 0) - ball;
    // The posts must lie about 10 degrees apart seen from the ball, as acos(0.985) is 9.9 degrees;
    // from a narrower angle neither counts as clear.
    const bool seesGoal = ebVecDot3(Normalized(toLeft), Normalized(toRight)) <= 0.985f;
    const auto isClear = [&](Vector3 toPost) {
        const HVQPlayer& keeper = ai.pTeam->opposing->Keeper();
        // The keeper can close a post only when the recorded move ends in a goal; otherwise a shot
        // he could reach is still allowed.
        return seesGoal &&
               !(Director::EndsIn(EEventFlags::Goal) &&
                 ai.PAI_PlayerTestBlocking(keeper, ball, Normalized(toPost), MagnitudeXZ(toPost) + YARDS(1)));
    };
    ai.leftPostClear = isClear(toLeft);
    ai.rightPostClear = isClear(toRight);

    // Being past the recorded place counts as well, because the difference is then negative.
    const bool hasArrived =
        (Director::BallAction(*Director::GetCurrent()).z - player.vPos.z) * player.fAttackDir <= YARDS(8);
    const bool isOffGoalLine = std::abs(player.vPos.z) <= Pitch::GetTop() - YARDS(3);
    const bool facesGoal = AbsAngleDiff(player.iHeading, ai.iGoalDir) <= DIRQTR || player.fGoalDist <= YARDS(8);

    // Withdrawn first, so that a shot allowed by an earlier call lapses once a condition fails;
    // the other attempts keep their bits.
    ai.eAttemptAction &= ~static_cast<int>(PAI::EAttemptAction::Shot);
    if ((ai.leftPostClear || ai.rightPostClear) && hasArrived && isOffGoalLine && facesGoal &&
        player.fGoalDist <= YARDS(25))
        ai.Attempt(PAI::EAttemptAction::Shot);
}
}
