// Takers of restarts: each stands off the ball, waits for the others to settle, runs up, strikes, and joins the attack.
#include "pitch/ball/ball_aim.h"
#include "pitch/ball/ball_player.h"
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr float kOnTheSpot = 0.3f, kOverTheBall = 1.3f;

/// 0 while he waits, counting up to the run at the ball.
int& Phase(HVQPlayer& p) { return p.iAssData0; }

// The award position must already be set, since the spot and the aim are both taken from it. The
// count goes back to 0, because one left over from before would pass for a run-up under way.
void StandOff(HVQPlayer& p, Vector3 offset, EBallAim aim)
{
    Phase(p) = 0;
    p.iMotionType = EMotionMode::Normal;
    p.vDest = Referee::GetAwardPosition() + offset;
    BallAim::Init(Referee::GetAwardPosition(), &p, aim);
    BallAim::SetUp();
}

// The yards are laid against his direction of attack: with fAttackDir 1, two yards give z =
// -YARDS(2), with -1 they give +YARDS(2). Subtracting the result puts a man beyond the ball
// instead.
Vector3 Behind(const HVQPlayer& p, float yards) { return {0, 0, -YARDS(yards) * p.fAttackDir}; }

/// True when he is there; he then turns to the ball.
bool GoToSpot(HVQPlayer& p)
{
    p.RunToPos(p.vDest, EStopMode::Exact);
    if (p.fDestDist >= kOnTheSpot)
        return false;
    p.iDir = p.iFacingDesired = p.iBallDir;
    return true;
}

// He now heads for the ball and not for his spot. A plain taker's count goes from 0 to 1; a
// penalty taker has already backed away, so his goes from 1 to 2.
void RunUp(HVQPlayer& p)
{
    ++Phase(p);
    p.iMotionType = EMotionMode::Normal;
    p.vDest = OnGround(Match::GetBallPosition());
}

/// True once he is on his way to the ball.
bool WaitThenRunUp(HVQPlayer& p, int ticks, int mostInMotion)
{
    // Read before RunUp changes the count, so the tick that starts the run still returns false and
    // the strike is first tried on the next one.
    const bool isRunning = Phase(p) > 0;
    // GoToSpot stands first because it also does the moving. It has to be called on every tick,
    // during the run-up too, when vDest is the ball.
    if (GoToSpot(p) && !isRunning && p.iAssTicks > ticks && Match::HasSettled(mostInMotion))
        RunUp(p);
    return isRunning;
}

void JoinIn(HVQPlayer& p) { p.SetAssign(p.IsKeeper() ? Assign::GOALY : Assign::ATTACK); }

/// A taker who has got to the ball without finding his stride plays it all the same.
void Strike(HVQPlayer& p, Vector3 towards, BallAction action)
{
    // If EvalKick refuses and the ball is not yet within kOverTheBall, he keeps his assignment and
    // the next tick tries again.
    if (p.EvalKick(Match::GetBall().DirFromBall(towards), action))
        p.InsertAssign(Assign::BALLINTERACT);
    else if (p.fBallDist < kOverTheBall)
        action(p);
    else
        return;
    JoinIn(p);
}

HVQPlayer& Receiver(const HVQPlayer& p)
{
    const PossessionPhase* touch = Director::GetCurrent();
    return touch ? *p.team->pPlayers[touch->targetPlayerIndex] : p.team->GetNearestPlayer(p.vPos, &p);
}

void CornerLaunch(HVQPlayer& p)
{
    // A corner that is to end in another corner is aimed at the opponent nearest the goal under
    // attack; otherwise pPassTarget stays as it was.
    if (Director::EndsIn(EEventFlags::Corner))
        p.team->pAI.tPass.pPassTarget = &p.team->opposing->GetNearestPlayer(p.team->AttackingGoalPosition(), nullptr);
    Match::GetBall().Cross(p, -1);
    GameEvents::SetEvent(GEV_KICK);
}

void ShortFreeKick(HVQPlayer& p)
{
    HVQBall& ball = Match::GetBall();
    HVQPlayer& receiver = *(p.team->pAI.tPass.pPassTarget = &Receiver(p));
    ball.vPassTarget = receiver.vPos;
    receiver.fBallDist > YARDS(10) ? BallPlayer::CrossAction(p) : ball.Pass_AtTarget(p);
    p.iNoTouchTimer = 50;
    GameEvents::SetEvent(GEV_KICK);
}
}

bool WaitWhistle::PLUpdate(HVQPlayer& p) const { return !GoToSpot(p) || !Match::HasSettled(1); }

void Corner::PLInit(HVQPlayer& p) const
{
    using enum EBallAim;
    const Vector3 flag = Referee::GetAwardPosition();
    // The signs of x and z name the corner: x < 0 with z > 0 is Corner_TL, and he then stands
    // YARDS(1.5) further out, at a smaller x.
    const EBallAim aim = flag.z > 0 ? (flag.x < 0 ? Corner_TL : Corner_TR) : flag.x < 0 ? Corner_BL : Corner_BR;
    StandOff(p, {flag.x < 0 ? YARDS(-1.5f) : YARDS(1.5f), 0, 0}, aim);
}

bool Corner::PLUpdate(HVQPlayer& p) const
{
    if (WaitThenRunUp(p, kSizingUp, 3))
        Strike(p, p.team->AttackingGoalPosition(), CornerLaunch);
    return true;
}

void FreeKick::PLInit(HVQPlayer& p) const { StandOff(p, Behind(p, 2), EBallAim::FreeKick_Direct); }

bool FreeKick::PLUpdate(HVQPlayer& p) const
{
    if (WaitThenRunUp(p, kSizingUp, 2))
        Strike(p, p.team->AttackingGoalPosition(), BallPlayer::BallLaunchAction);
    return true;
}

bool FreeKickPass::PLUpdate(HVQPlayer& p) const
{
    // Nobody may still be moving, unless HasSettled has run out of patience. The receiver is
    // looked up here for the direction and again in ShortFreeKick, which plays to where he stands
    // by then.
    if (WaitThenRunUp(p, kSizingUp, 0))
        Strike(p, Receiver(p).vPos, ShortFreeKick);
    return true;
}

void FreeKickIndirect::PLInit(HVQPlayer& p) const { StandOff(p, Behind(p, 2), EBallAim::FreeKick_Indirect); }

bool FreeKickIndirect::PLUpdate(HVQPlayer& p) const
{
    if (WaitThenRunUp(p, kSizingUp, 0))
        Strike(p, p.team->AttackingGoalPosition(), BallPlayer::CrossAction);
    return true;
}

void Penalty::PLInit(HVQPlayer& p) const { StandOff(p, Behind(p, 2), EBallAim::None); }

/// He backs away from the ball to a run-up of his own liking.
bool Penalty::PLUpdate(HVQPlayer& p) const
{
    // Called ahead of the phases, so he is steered in each of them: to his first spot, to the one
    // further back, then to the ball.
    const bool isThere = GoToSpot(p);
    if (Phase(p) == 0 && isThere && p.iAssTicks > 40)
    {
        Phase(p) = 1;
        p.StrafeIf(true, p.iBallDir);
        // Added to the spot he already has: with fAttackDir 1 and a draw of 0.5 he goes one more
        // yard back, three in all. Both this wait and the next read iAssTicks, so the run starts
        // after tick 120, not 40 + 120.
        p.vDest += Behind(p, 2 * Rand_GetFloatOne(kVarietyStream));
        p.vDest.x += Rand_GetBetween(kVarietyStream, YARDS(-3), YARDS(3));
    }
    else if (Phase(p) == 1 && isThere && p.iAssTicks > 120)
        RunUp(p);
    else if (Phase(p) == 1)
        p.iFacingDesired = p.iBallDir;
    else if (Phase(p) == 2)
        Strike(p, p.team->AttackingGoalPosition(), BallPlayer::ShootAction);
    return true;
}

void ThrowIn::PLInit(HVQPlayer& p) const { StandOff(p, {}, EBallAim::Throw_Left); }

bool ThrowIn::PLUpdate(HVQPlayer& p) const
{
    if (Phase(p) == 0)
    {
        // Arriving makes the count 1, and the throw follows on the next tick, without asking
        // whether the others have settled.
        Phase(p) = GoToSpot(p);
        return true;
    }
    // The ball has to be in place before DirFromBall below measures from it.
    Match::GetBall().SetPosition(Referee::GetAwardPosition(), YARDS(3));
    BallAim::Launch();
    p.iDir = Match::GetBall().DirFromBall(p.team->GetNearestPlayer(p.vPos, &p).vPos);
    GameEvents::SetEvent(GEV_KICK);
    JoinIn(p);
    return true;
}

void GoalKick::PLInit(HVQPlayer& p) const { StandOff(p, Behind(p, 8), EBallAim::None); }

bool GoalKick::PLUpdate(HVQPlayer& p) const
{
    const PossessionPhase* kick = Director::IsPlaying(EEventFlags::GoalKick) ? Director::GetCurrent() : nullptr;
    // During a stoppage he only walks to his spot. His count stays 0, so the run-up can't begin
    // until the state has changed.
    if (Match::GetState() == EMatchState::STOPPAGE)
        GoToSpot(p);
    else if (WaitThenRunUp(p, 0, 5))
        Strike(p, kick ? Director::BallAction(*kick) : p.team->AttackingGoalPosition(), BallPlayer::GKAction);
    return true;
}

/// He stands beyond the ball and faces his own half.
void PKickOff::PLInit(HVQPlayer& p) const
{
    p.vDest = OnGround(Match::GetBallPosition()) - Behind(p, 1.6f);
    Phase(p) = p.iAssData1 = 0;
}

bool PKickOff::PLUpdate(HVQPlayer& p) const
{
    int& ticksWaited = p.iAssData1;
    const int backwards = p.team->opposing->iAttackDirFull;
    if (Phase(p) == 0)
    {
        p.RunToPos(p.vDest, EStopMode::Exact);
        p.StrafeIf(p.fDestDist < 8, backwards);
        // Stricter than GoToSpot: the distance must be exactly 0 before the wait begins to count.
        Phase(p) = p.fDestDist == 0;
        return true;
    }
    p.iDir = backwards;
    if (++ticksWaited <= kSizingUp)
        return true;
    p.team->pAI.tPass.iPassDir = p.team->iAttackDirFull + 0x7000;
    if (p.EvalPass())
    {
        JoinIn(p);
        p.InsertAssign(Assign::BALLINTERACT);
        return true;
    }
    // With no pass on, he closes in on the ball and EvalPass is asked again next tick.
    p.vDest = OnGround(Match::GetBallPosition());
    p.RunToPos(p.vDest, EStopMode::Exact);
    return true;
}
}
