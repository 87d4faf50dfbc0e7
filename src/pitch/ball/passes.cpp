// Passes along the ground and through the air, the goal kick, and where a runner wants the ball.
#include "pitch/ball/ball_aim.h"
#include "pitch/ball/ball_look_up.h"
#include "pitch/ball/hvq_ball.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr int kNoTouchAfterPass = 16;
}

/// A knock-on: the longer the leg swings, the harder and higher it goes.
void HVQBall::Kick2(HVQPlayer& player, int ticks, int heading)
{
    // speed, rise, share of the player's own speed
    const Vector3 fKick2Data[] = {
        {0, 0, 0.053333335f},
        {MPStoFPF(14) + player.pDat.GetAbilityFloat(Ability::Shooting) * MPStoFPF(10), MPStoFPF(8.6f), 0.33333334f},
        {MPStoFPF(12), MPStoFPF(17), 0.46666667f},
    };
    // 15 ticks make a swing of 1, so even the shortest touch counts as 0.2.
    ticks = std::max(ticks, 3);
    const float swing = ticks * 0.06666667f;
    const int row = swing > 1;
    // The rows stand for swings of 0, 1 and 2, and the kick is blended between the two neighbours.
    // 21 ticks give 1.4: row 1 and 0.4 of the way to row 2, so a rise of about 12 metres a second.
    // From 30 ticks on it grows no more.
    const Vector3 kick = glm::mix(fKick2Data[row], fKick2Data[row + 1], std::min(swing - row, 1.0f));

    Vector3& velocity = pBallPhys.vVelocity;
    velocity = DirToVec(heading, kick.x + player.fSpeed * kick.z);
    // Set after DirToVec, which fills the whole vector. The rise gets up to a quarter more by
    // chance, and the factors below scale it along with the rest.
    velocity.y = kick.y * (1 + 0.25f * Rand_GetFloatOne(kPlayStream));
    if (!player.bAccel)
        velocity *= 0.9f;
    velocity *= 1.05f;
    pBallPhys.iHeading = iKickedDir = heading;
    player.iNoTouchTimer = 60;
    player.vVel *= 0.22f;
    Match::LetLoose(player, ticks > 14 ? EBallAction::KICK : EBallAction::PASS, 16);
}

/// A goalkeeper's throw to whoever stands in his direction.
void HVQBall::Pass(HVQPlayer& passer)
{
    HVQPlayer& receiver = passer.team->GetNearInDirection(passer.iDir, &passer);
    // Where he will be in 30 ticks if he keeps his present velocity.
    vPassTarget = receiver.vPos + 30.0f * receiver.vVel;
    const Vector3 way = OnGround(vPassTarget - pBallPhys.vPosition);
    // A level direction of length 1 plus 1 upwards is a throw at 45 degrees. Normalizing again
    // makes the speed from the table that of the whole vector.
    pBallPhys.vVelocity = Normalized(Normalized(way) + Vector3(0, 1, 0)) * BallLookUp::LookUpHigh(MagnitudeXZ(way));
    pBallPhys.fSpin = 0;
    Match::GetBallQ().Reset();
    passer.iNoTouchTimer = kNoTouchAfterPass;
    GameEvents::SetEvent(GEV_PASS);
    GameEvents::SetEvent(GEV_KICK);
    passer.SetAssign(Assign::ATTACK);
    receiver.SetAssign(Assign::PASS_TARGET);
}

// `rise` is the height gained for each foot forward: 0 is level, 0.5 about 27 degrees. Bounces and
// spin are cleared, so that nothing of the flight before acts on the new one.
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
    // Taken from the finished velocity, so callers must have made their last change to it before
    // they come here.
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
    // Put on afterwards, so the small hop takes nothing from the speed along the ground.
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
        // Within 25 yards of the goal line the runner is given 73 ticks instead of 85, and so a
        // shorter lead.
        const bool isNearGoal = runner->vPos.z * passer.fAttackDir > Pitch::GetTop() - YARDS(25);
        const float ahead = std::max(runner->ApproxDistInTime(isNearGoal ? 73 : 85, kRunningSpeed), YARDS(6));
        // At most 22 yards from the middle and 50 towards the goal, which leaves 8 yards before
        // the line. A runner at 40 yards with a lead of 15 would get the ball at 55, so it is sent
        // to 50.
        vPassTarget = {within(runner->vPos.x, Pitch::GetRight() - YARDS(16)), runner->vPos.y,
                       within(runner->vPos.z + ahead * passer.fAttackDir, Pitch::GetTop() - YARDS(8))};
    }
    // For a target without a lead too, which may lie as far as 32 yards from the middle.
    vPassTarget.x = within(vPassTarget.x, Pitch::GetRight() - YARDS(6));
    SendToTarget(0.5f, BallLookUp::LookUpHigh);
    ReportPass(passer);
    Match::AddFrameEvent(FrameEvent::Kick);
}

/// To where the record sends it, and to whoever gets it there, be it an opponent; without one, long and to anybody.
void HVQBall::Ball_GoalyKick(HVQPlayer& keeper)
{
    // Drawn before the branch, so that a recorded kick and a free one take the same number of
    // draws here from kPlayStream.
    const int across = Rand_GetRange(kPlayStream, 16), along = Rand_GetRange(kPlayStream, 4);
    const Vector3 upfield(3 * across - 8, 9, keeper.fAttackDir * YARDS(along + 8));
    HVQPlayer* receiver = nullptr;
    if (Director::IsPlaying(EEventFlags::GoalKick))
    {
        // A copy, because the kick is still needed after EndCurrent.
        const PossessionPhase kick = *Director::GetCurrent();
        // A turnover sends it to the other side: 1 - 0 is 1, and 1 - 1 is 0.
        const int side = kick.TestOutcomeFlags(EEventFlags::Turnover) ? 1 - keeper.iTeam : keeper.iTeam;
        Director::EndCurrent();
        Match::SetPossessionTeam(side, true);
        receiver = Match::GetTeam(side).pPlayers[kick.targetPlayerIndex];
        vPassTarget = Director::BallAction(kick);
        SendToTarget(0.5f, BallLookUp::LookUpHigh);
        // SendToTarget leaves fSpeed alone, and this way doesn't pass through ReportPass, which
        // would set it.
        pBallPhys.fSpeed = glm::length(pBallPhys.vVelocity);
    }
    else
    {
        BallLaunch::BALL_LaunchTo(*this, upfield, 6.7f);
        receiver = &keeper.team->GetNearestPlayer(upfield, &keeper);
    }
    receiver->SetAssign(Assign::PASS_TARGET);
    GameEvents::SetEvent(GEV_KICK);
    keeper.iNoTouchTimer = 30;
    Match::LetLoose(keeper, EBallAction::KICK, 35);
    Match::AddFrameEvent(FrameEvent::Kick);
}

/// Where he will be when the ball arrives, and the few feet more that he needs to stop.
Vector3 HVQBall::Ball_PassGetTarget(const HVQPlayer&, HVQPlayer& receiver, bool)
{
    receiver.playerPassTarget = {};
    // His place in 50 ticks, then the stopping distance along his heading; sine goes to x and
    // cosine to z, so heading 0 looks towards +z.
    return OnGround(receiver.ApproxPositionInTime(50, kRunningSpeed)) +
           receiver.PLM_GetStoppingDistance(0.92700994f) * Vector3(receiver.fSinH, 0, receiver.fCosH);
}

/// Into the space with the least threat in it, and the less exactly the longer the pass.
Vector3 HVQBall::Ball_PassGetTarget(const HVQPlayer& passer, HVQPlayer& receiver, int* lead) const
{
    Vector3 target = OnGround(receiver.vPos);
    *lead = 0;
    // A goalkeeper gets it where he stands, with a lead of 0.
    if (receiver.IsKeeper())
        return target;

    ThreatTable& threats = receiver.pThreatTable;
    const int current = DirTo8(receiver.iHeading);
    const bool isRunning = receiver.fSpeed > 1;
    const int best = threats.GetLowest(isRunning ? current : receiver.team->iAttackDir8, current, isRunning ? 5 : 8);
    // Squared feet, hence the comparisons with YARDSSQR.
    const auto room = [&](int sector) { return static_cast<float>(threats.iDirDistancesSq[sector]); };
    int extra = 0;
    // Nothing extra for a receiver who heads nearly straight away from the ball. For the others,
    // the more room in the best direction, the longer the lead.
    if (AbsAngleDiff(receiver.iHeading, DirFromBall(receiver.vPos)) >= 6400)
        extra = room(best) > YARDSSQR(12) ? 52 : room(best) > YARDSSQR(8) ? 42 : 0;
    *lead = 32 + (room(current) < YARDSSQR(8) ? extra / 2 : extra);

    const Vector3 carriedOn = static_cast<float>(*lead) * OnGround(receiver.vVel);
    // If he has to turn, he gets 0.35 of the distance he could run the new way, and still 0.6 of
    // his present run, since he can't drop it at once.
    target += best == current
                  ? carriedOn
                  : DirToVec(best * DIR8TH, receiver.ApproxDistInTime(*lead, kRunningSpeed) * 0.35f) + carriedOn * 0.6f;
    if (receiver.fBallDist <= YARDS(6))
        return target;
    // At 15 yards, a passing ability of 0.8 gives 0.2 * 18 = 3.6 feet, so up to 1.8 either way in
    // x and in z. Up to 12 yards it is a third of that.
    const float error =
        (1 - passer.pDat.GetAbilityFloat(Ability::Passing)) * YARDS(receiver.fBallDist > YARDS(12) ? 6 : 2);
    target.x += error * (Rand_GetFloatOne(kPlayStream) - 0.5f);
    target.z += error * (Rand_GetFloatOne(kPlayStream) - 0.5f);
    return target;
}
}
