// Passes along the ground and through the air, the goal kick, and where a runner wants the ball.
#include "pitch/ball/ball_aim.h"
#include "pitch/ball/ball_look_up.h"
#include "pitch/ball/hvq_ball.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr int kNoTouchAfterPass = 16;
}

/// A goalkeeper's throw to whoever stands in his direction.
void HVQBall::Pass(HVQPlayer& passer)
{
    HVQPlayer& receiver = passer.team->GetNearInDirection(passer.iDir, &passer);
    vPassTarget = receiver.vPos + 30.0f * receiver.vVel;
    const Vector3 way = OnGround(vPassTarget - pBallPhys.vPosition);
    pBallPhys.vVelocity = Normalized(Normalized(way) + Vector3(0, 1, 0)) * BallLookUp::LookUpHigh(MagnitudeXZ(way));
    pBallPhys.fSpin = 0;
    Match::GetBallQ().Reset();
    passer.iNoTouchTimer = kNoTouchAfterPass;
    GameEvents::SetEvent(GEV_PASS);
    GameEvents::SetEvent(GEV_KICK);
    passer.SetAssign(Assign::ATTACK);
    receiver.SetAssign(Assign::PASS_TARGET);
}

void HVQBall::SendToTarget(float rise, float (*speedFor)(float distance))
{
    const Vector3 way = OnGround(vPassTarget - pBallPhys.vPosition);
    pBallPhys.vVelocity = Normalized(Normalized(way) + Vector3(0, rise, 0)) * speedFor(MagnitudeXZ(way));
    pBallPhys.iBounces = 0;
    pBallPhys.iBounced = false;
    pBallPhys.vSpinAxis = {0, 1, 0};
    pBallPhys.fSpin = 0;
}

void HVQBall::ReportPass(HVQPlayer& passer)
{
    pBallPhys.fSpeed = glm::length(pBallPhys.vVelocity);
    passer.iNoTouchTimer = kNoTouchAfterPass;
    passer.SetAssign(passer.IsKeeper() ? Assign::GOALY : Assign::ATTACK);
    if (HVQPlayer* receiver = passer.team->pAI.tPass.pPassTarget)
        receiver->SetAssign(Assign::PASS_TARGET);
    Match::LetLoose(passer, EBallAction::PASS, 10);
}

void HVQBall::Pass_AtTarget(HVQPlayer& passer)
{
    SendToTarget(0, [](float distance) { return BallLookUp::LookUpBlend(distance, 1); });
    pBallPhys.vVelocity.y = 0.102f;
    ReportPass(passer);
    Match::AddFrameEvent(FrameEvent::Pass);
}

/// With a lead, it drops as far ahead of the runner as he can get while it flies.
void HVQBall::Pass_AtHigh(HVQPlayer& passer, bool lead)
{
    const auto within = [](float value, float limit) { return std::clamp(value, -limit, limit); };
    if (const HVQPlayer* runner = passer.team->pAI.tPass.pPassTarget; lead && runner)
    {
        const bool isNearGoal = runner->vPos.z * passer.fAttackDir > Pitch::GetTop() - YARDS(25);
        const float ahead = std::max(runner->ApproxDistInTime(isNearGoal ? 73 : 85, kRunningSpeed), YARDS(6));
        vPassTarget = {within(runner->vPos.x, Pitch::GetRight() - YARDS(16)), runner->vPos.y,
                       within(runner->vPos.z + ahead * passer.fAttackDir, Pitch::GetTop() - YARDS(8))};
    }
    vPassTarget.x = within(vPassTarget.x, Pitch::GetRight() - YARDS(6));
    SendToTarget(0.5f, BallLookUp::LookUpHigh);
    ReportPass(passer);
    Match::AddFrameEvent(FrameEvent::Kick);
}

/// Where he will be when the ball arrives, and the few feet more that he needs to stop.
Vector3 HVQBall::Ball_PassGetTarget(const HVQPlayer&, HVQPlayer& receiver, bool)
{
    receiver.playerPassTarget = {};
    return OnGround(receiver.ApproxPositionInTime(50, kRunningSpeed)) +
           receiver.PLM_GetStoppingDistance(0.92700994f) * Vector3(receiver.fSinH, 0, receiver.fCosH);
}

/// Into the space with the least threat in it, and the less exactly the longer the pass.
Vector3 HVQBall::Ball_PassGetTarget(const HVQPlayer& passer, HVQPlayer& receiver, int* lead) const
{
    Vector3 target = OnGround(receiver.vPos);
    *lead = 0;
    if (receiver.IsKeeper())
        return target;

    ThreatTable& threats = receiver.pThreatTable;
    const int current = DirTo8(receiver.iHeading);
    const bool isRunning = receiver.fSpeed > 1;
    const int best = threats.GetLowest(isRunning ? current : receiver.team->iAttackDir8, current, isRunning ? 5 : 8);
    const auto room = [&](int sector) { return static_cast<float>(threats.iDirDistancesSq[sector]); };
    int extra = 0;
    if (AbsAngleDiff(receiver.iHeading, DirFromBall(receiver.vPos)) >= 6400)
        extra = room(best) > YARDSSQR(12) ? 52 : room(best) > YARDSSQR(8) ? 42 : 0;
    *lead = 32 + (room(current) < YARDSSQR(8) ? extra / 2 : extra);

    const Vector3 carriedOn = static_cast<float>(*lead) * OnGround(receiver.vVel);
    target += best == current
                  ? carriedOn
                  : DirToVec(best * DIR8TH, receiver.ApproxDistInTime(*lead, kRunningSpeed) * 0.35f) + carriedOn * 0.6f;
    if (receiver.fBallDist <= YARDS(6))
        return target;
    const float error =
        (1 - passer.pDat.GetAbilityFloat(Ability::Passing)) * YARDS(receiver.fBallDist > YARDS(12) ? 6 : 2);
    target.x += error * (Rand_GetFloatOne(kPlayStream) - 0.5f);
    target.z += error * (Rand_GetFloatOne(kPlayStream) - 0.5f);
    return target;
}
}
