// Crosses: curled so that they drop at head height in front of whoever the record says will meet them.
#include "pitch/ball/ball_look_up.h"
#include "pitch/ball/hvq_ball.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr int kNoTouchAfterCross = 30;
/// A cross that is any shorter wouldn't get up to head height.
constexpr float kShortestCross = YARDS(16);

/// Stood up without spin, to hang for a second.
void Chip(BallPhys& ball, Vector3 target)
{
    constexpr float kRise = 0.45f, kTicksToHeadHeight = 62;
    ball.vVelocity = OnGround(target - ball.vPosition) / kTicksToHeadHeight + Vector3(0, kRise, 0);
    ball.fSpeed = glm::length(ball.vVelocity);
    ball.fSpin = 0;
}
}

/// 1 or -1: which way it bends depends on his wing and on how far he has turned towards the goal.
int HVQBall::CurlOf(const HVQPlayer& crosser, int reverseCurl) const
{
    const int toGoal = AngleDiff(DirFromBall(crosser.team->AttackingGoalPosition()), crosser.iHeading);
    const bool isOnRight = crosser.vPos.x * crosser.fAttackDir > 0;
    return (isOnRight ? toGoal <= DIR16TH : toGoal >= -DIR16TH) ? reverseCurl : -1;
}

/// Sends the ball off to one side of `vPassTarget` by as much as it will bend back. Returns its speed.
float HVQBall::SwingIn(int curl, float run, float rise)
{
    const Vector3 way = OnGround(vPassTarget - pBallPhys.vPosition);
    const auto [speed, bend] = BallLookUpCross::LookUp(MagnitudeXZ(way));
    pBallPhys.vVelocity = Normalized(way) * speed * run + Vector3(0, speed * rise, 0);
    VecRotate(pBallPhys.vVelocity, -curl * bend);
    return speed;
}

/// The sign of a cross's spin, from the sign of its curl.
static int SpinOf(const HVQPlayer& crosser, int curl)
{
    return (crosser.vPos.x > 0) == (crosser.fAttackDir > 0) ? curl : -curl;
}

void HVQBall::Cross(HVQPlayer& crosser, int reverseCurl)
{
    using enum EEventFlags;
    int curl = CurlOf(crosser, reverseCurl);
    crosser.iNoTouchTimer = kNoTouchAfterCross;
    crosser.vVel *= 0.22f;

    const bool isForShot = Director::IsPlaying(EEventFlags::Shoot);
    const int slot = Director::GetCurrent() ? Director::GetCurrent()->targetPlayerIndex : kOutfieldPlayers;
    if (!isForShot && Director::EndsIn(Save | EEventFlags::Corner))
    {
        const bool isClaimed = Director::EndsIn(Save);
        HVQPlayer& defender = *crosser.team->opposing->pPlayers[isClaimed ? 0 : slot];
        vPassTarget = defender.ApproxPositionInTime(40, kRunningSpeed);
        if (isClaimed && !Director::IsPlaying(EEventFlags::Corner)) // from the flag that would bend it out of play
            curl = -curl;
        defender.SetAssign(isClaimed ? Assign::GK_CLAIM : Assign::PASS_TARGET);
    }
    else
    {
        HVQPlayer& receiver = *crosser.team->pPlayers[slot];
        const float scatter = (Rand_GetFloatOne(kPlayStream) - 0.5f) * YARDS(isForShot ? 1 : 3);
        vPassTarget = receiver.vPos + Vector3(scatter, 0, receiver.fAttackDir * YARDS(4));
        receiver.SetAssign(Assign::PASS_TARGET);
    }
    Rand_GetFloatOne(kPlayStream);
    vPassTarget.z = std::min(vPassTarget.z * crosser.fAttackDir, Pitch::GetTop() - YARDS(3)) * crosser.fAttackDir;
    vPassTarget.y = BallLookUpCross::kArrivalHeight;

    const int spin = SpinOf(crosser, curl);
    pBallPhys.fSpeed = SwingIn(spin, BallLookUpCross::kRun, BallLookUpCross::kRise);
    pBallPhys.SetSpinAxis(spin * XMATH_PI / 4, BallLookUpCross::kSpin);
    if (DistanceToXZ(pBallPhys.vPosition, vPassTarget) < kShortestCross)
        Chip(pBallPhys, vPassTarget);
    pBallPhys.iBounces = 0;
    iKickedDir = VecToDir(pBallPhys.vVelocity);
    Match::LetLoose(crosser, EBallAction::CROSS, 16);
    Match::SetState(EMatchState::PLAY);
    Match::AddFrameEvent(FrameEvent::Kick);
}

/// A flatter cross for nobody in particular, to somewhere around the penalty spot. Every cross of a record is for
/// somebody, so no highlight has one.
void HVQBall::Ball_IntoBox(HVQPlayer& player)
{
    const int spin = SpinOf(player, CurlOf(player, 1));
    player.iNoTouchTimer = kNoTouchAfterCross;
    const float out = YARDS(10 + Rand_GetRange(kPlayStream, 5));
    vPassTarget = {0, BallLookUpCross::kArrivalHeight, (Pitch::GetTop() - out) * player.fAttackDir};
    SwingIn(spin, 0.9238795f, 0.5f);
    if (!player.bAccel)
        pBallPhys.vVelocity *= 0.9f;
    pBallPhys.SetSpinAxis(spin * XMATH_PI / 3, BallLookUpCross::kSpin);
    Match::LetLoose(player, EBallAction::CROSS, 16);
}
}
