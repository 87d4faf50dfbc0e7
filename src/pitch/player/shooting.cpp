// When the recorded shot is taken: within 25 yards, near its recorded place, and with some of the goal to aim at.
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
/// After so many ticks on the ball he shoots though the keeper covers both posts; then on the turn and short of the
/// recorded place; at last from any angle, and from further out.
constexpr int kWaitsForOpening = 20, kWaitsForPlace = 100, kWaitsAtMost = 180;
}

void PAIShoot::PAI_CheckShooting(PAI& ai)
{
    const HVQPlayer& player = *ai.pPlayer;
    const Vector3 ball = OnGround(Match::GetBallQ().IterateTime(16).vPosition),
                  goal = ai.pTeam->AttackingGoalPosition();
    const Vector3 toLeft = goal - Vector3(Pitch::kPost, 0, 0) - ball,
                  toRight = goal + Vector3(Pitch::kPost, 0, 0) - ball;
    const bool seesGoal = ebVecDot3(Normalized(toLeft), Normalized(toRight)) <= 0.985f;
    const auto isClear = [&](Vector3 toPost) {
        const HVQPlayer& keeper = ai.pTeam->opposing->Keeper();
        return seesGoal &&
               !(Director::EndsIn(EEventFlags::Goal) &&
                 ai.PAI_PlayerTestBlocking(keeper, ball, Normalized(toPost), MagnitudeXZ(toPost) + YARDS(1)));
    };
    ai.leftPostClear = isClear(toLeft);
    ai.rightPostClear = isClear(toRight);

    const bool hasOpening = ai.leftPostClear || ai.rightPostClear || (seesGoal && ai.iTicksOnBall > kWaitsForOpening);
    const bool hasArrived =
        (Director::BallAction(*Director::GetCurrent()).z - player.vPos.z) * player.fAttackDir <= YARDS(8);
    const bool isOffGoalLine = std::abs(player.vPos.z) <= Pitch::GetTop() - YARDS(3);
    const bool facesGoal = AbsAngleDiff(player.iHeading, ai.iGoalDir) <= DIRQTR || player.fGoalDist <= YARDS(8);
    const bool isPlaced = (hasArrived && facesGoal) || ai.iTicksOnBall > kWaitsForPlace;
    const bool isMoment = hasOpening && isPlaced && isOffGoalLine && player.fGoalDist <= YARDS(25);
    const bool isOverdue = ai.iTicksOnBall > kWaitsAtMost && player.fGoalDist <= YARDS(32) &&
                           std::abs(ball.z) <= Pitch::GetTop() - YARDS(1.5f);

    ai.eAttemptAction &= ~static_cast<int>(PAI::EAttemptAction::Shot);
    if (isMoment || isOverdue)
        ai.Attempt(PAI::EAttemptAction::Shot);
}
}
