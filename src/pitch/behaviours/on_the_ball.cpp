// The man on the ball, who plays what his mind has decided as soon as his feet allow; and the man it is coming to.
#include "pitch/ball/ball_player.h"
#include "pitch/ball/true_flight.h"
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
using Attempt = PAI::EAttemptAction;

/// Where a dropping ball meets the chest.
constexpr float kChestHeight = 4.1f;

/// Plays the animation that has just been started, if one has.
bool Interact(HVQPlayer& p, bool hasStarted)
{
    if (hasStarted)
        p.InsertAssign(Assign::BALLINTERACT);
    return hasStarted;
}

/// The same for a touch after which the ball is no longer his.
bool Release(HVQPlayer& p, bool hasStarted)
{
    if (!Interact(p, hasStarted))
        return false;
    p.team->pAI.pPlayer = nullptr;
    p.SetAssign(p.IsKeeper() ? Assign::GOALY : Assign::ATTACK);
    return true;
}

bool PlayBall(HVQPlayer& p, const PAI& ai)
{
    if (ai.CheckAttempt(Attempt::Shot))
        return Release(p, p.EvalShoot(BallPlayer::ShootAction));
    if (!ai.CheckAttempt(Attempt::Cross))
        return Interact(p, ai.CheckAttempt(Attempt::Pass) ? p.EvalPass() : p.EvalDribble());

    const ECROSSRESULT cross = p.EvalCross();
    if (cross == ECROSSRESULT::READY)
        Director::EndCurrent();
    return cross == ECROSSRESULT::NOANIM ? Interact(p, p.EvalDribble()) : Release(p, cross == ECROSSRESULT::READY);
}

/// His intercept time takes the ball for slower than it is, so behind a through ball he would always ease up too soon.
int TicksToCatchUp(const HVQPlayer& p)
{
    int ticks = Truncate(p.fIntercept);
    while (ticks < 120 && DistanceToXZ(p.vPos, Match::BallIn(ticks)) - YARDS(1) > 0.4f * ticks)
        ticks += 4;
    return ticks;
}

/// The record says that this pass arrived: one that has got away from its man dies as it bounces, short of the line.
void HoldUpOnGrass()
{
    BallPhys& ball = Match::GetBallPhys();
    const Vector3 soon = Match::BallIn(45), velocity = ball.vVelocity;
    if (!ball.iBounced || Pitch::Inside(soon, YARDS(1)) == soon)
        return;
    TrueFlight::KeepInPlay(ball);
    if (ball.vVelocity != velocity)
        Match::GetBallQ().Reset();
}

/// The ball is here, or comes along the ground.
bool TakeBall(HVQPlayer& p, const PAI& ai)
{
    if (ai.CheckAttempt(Attempt::Pass))
        return Interact(p, p.EvalPass());
    if (p.IsKeeper())
    {
        if (p.fBallDist < YARDS(2))
            p.StartAssign(Assign::GOALYBALL);
        return p.iAssign == Assign::GOALYBALL;
    }
    if (ai.CheckAttempt(Attempt::Shot) && Release(p, p.EvalShoot(BallPlayer::ShootAction)))
        return true;
    return Interact(p, (BallPlayer::NeedsControl(p) && p.EvalControl()) || p.EvalControl2());
}

/// The ball is still in the air: a header if the record says so, else the chest or a volley.
bool MeetBall(HVQPlayer& p, const PAI& ai, int ticksAway)
{
    using enum EEventFlags;
    if (Director::IsPlaying(Header) && Director::IsPlaying(Pass) && Interact(p, p.EvalHeader(BallPlayer::PassAction)))
        return true;
    if (Director::IsPlaying(Header) && Director::IsPlaying(Shoot) &&
        Release(p, p.EvalHeader(BallPlayer::ShootHeaderAction)))
        return true;
    p.vDest = OnGround(Match::BallIn(ticksAway));
    return Interact(p, p.EvalChestControl(ticksAway)) ||
           (ai.CheckAttempt(Attempt::Shot) && Release(p, p.EvalShoot(BallPlayer::ShootAction)));
}
}

void Possession::PLInit(HVQPlayer& p) const
{
    if (p.team->pAI.pPlayer != &p)
        p.team->pAI.BeginAI(p);
}

bool Possession::PLUpdate(HVQPlayer& p) const
{
    PAI& ai = p.team->pAI;
    p.FindAttackingPlace(p.team->FollowedZone());
    p.bAccel = false;
    p.iMotionType = EMotionMode::Normal;
    if (ai.pPlayer != &p)
        return true;
    if (Match::IsBallUnderControl() && Director::EndsIn(EEventFlags::Turnover))
        Director::requestEnd = true;

    ai.Update();
    p.vDest = InterceptDef::SetDest_Ball(p, 6);
    if (PlayBall(p, ai))
        return true;
    ai.tDribble.bMove ? p.RunDirectional(p.vDest) : p.RunToPos(p.vDest, EStopMode::PassThrough);
    if (p.fSpeed > ai.tDribble.fDribbleMaxSpeed)
        p.bAccel = false;

    if (Match::IsBallUnderControl() && Match::GetLastPlayerTouched() != &p)
        p.SetAssign(p.HasPossession() ? Assign::ATTACK : Assign::DEFEND);
    return true;
}

void PassTarget::PLInit(HVQPlayer& p) const
{
    p.team->pAI.BeginAI(p);
    p.iAssData1 = 50;
    p.iAssData3 = -1;
}

/// He first runs to where the ball was aimed, then to where he can get to it.
bool PassTarget::PLUpdate(HVQPlayer& p) const
{
    int &ticksOfTrust = p.iAssData1, &ticksAway = p.iAssData3;
    PAI& ai = p.team->pAI;
    BallQ& flight = Match::GetBallQ();
    if (p.fBallDist < YARDS(3))
        ai.Update();
    ticksOfTrust -= ticksOfTrust > 0;
    p.vDest =
        ticksOfTrust > 0 ? OnGround(Match::GetBall().vPassTarget) : InterceptDef::SetDest_Ball(p, TicksToCatchUp(p));
    if (ticksOfTrust == 0)
        HoldUpOnGrass();

    if (ticksAway == -1 && flight.GetHeadHeight().iTime >= 0)
        ticksAway = Director::IsPlaying(EEventFlags::Header) ? flight.GetHeadHeight().iTime
                                                             : flight.BallQ_ScanForNextHeight(kChestHeight);
    ticksAway -= ticksAway != -1;
    if (ticksAway < 1 ? TakeBall(p, ai) : MeetBall(p, ai, ticksAway))
        return true;

    const bool isChasing = AbsAngleDiff(Match::GetBallPhys().iHeading, p.iBallDir) <= 1900;
    p.iFacingDesired = p.iDir;
    p.StrafeIf(!isChasing && p.fDestDist < YARDS(1), p.iBallDir);
    p.RunToPos(p.vDest, EStopMode::Decelerate);
    BallPlayer::Handle(p, Match::GetBall());
    if (Match::IsBallUnderControl() && !p.HasPossession())
        p.SetAssign(Assign::DEFEND);
    return true;
}
}
