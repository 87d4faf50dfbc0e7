/*
 * Turns a player's contact with the ball into a new velocity for it. Handle tests whether the ball
 * is there to be played and passes it to BP_ControlRange, which tackles, leaves a high ball alone
 * or takes a heavy touch. The actions go straight to their own touch, pass, cross or shot. Touches
 * that keep the ball end in Touch, which also marks it as possessed. Where a contact sets
 * `iNoTouchTimer`, Handle passes that man over until it has run down.
 */
#include "pitch/ball/ball_player.h"

#include "pitch/ball/ball_aim.h"
#include "pitch/ball/ball_look_up.h"
#include "pitch/ball/true_flight.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr float kTouchRise = 0.052f, kBouncing = YARDS(0.5f);

/// How every touch ends that keeps the ball at his feet.
void Touch(Vector3 velocity)
{
    BallPhys& ball = Match::GetBallPhys();
    ball.vVelocity = velocity;
    TrueFlight::KeepInPlay(ball);
    // Measured last, from whatever velocity KeepInPlay leaves, because the next flight step takes
    // its drag from this figure.
    ball.fSpeed = glm::length(ball.vVelocity);
    Match::SetBallAction(EBallAction::DRIBBLE, true, 5);
    Match::SetBallStatus(HVQBall::EStatus::POSSESSION);
}

void TouchAndKeep(HVQPlayer& player, Vector3 velocity)
{
    Match::SetLastPlayerTouched(player);
    Match::Play_SetPossessionTeam(player.iTeam);
    Touch(velocity);
}

// The rise comes on top of the speed along the ground. From the grass and without spin, 0.052 feet
// a tick lifts the ball about an eighth of a foot and lets it down again after some 11 ticks.
Vector3 Pushed(int direction, float distance, float rise = kTouchRise)
{
    return DirToVec(direction, BallLookUp::LookUpShort(distance)) + Vector3(0, rise, 0);
}

/// The second parameter of controls and dribbles says whether he runs on with the ball.
bool RunsOn(const HVQPlayer& player) { return player.animCtrl.pCur->iParams[1] != 0; }

// `distance` counts only for a man who runs on. One who stays gets half a yard the way he faces,
// whatever the caller asked for.
Vector3 Cushioned(const HVQPlayer& player, float distance)
{
    return RunsOn(player) ? Pushed(player.team->pAI.tDribble.iDribDir, distance) : Pushed(player.iFacing, YARDS(0.5f));
}
}

void BallPlayer::Handle(HVQPlayer& player, HVQBall& ball)
{
    // BP_ControlRange has to come last: the tests before it only ask, while it moves the ball and
    // sets timers.
    if (!ball.bHeld && player.iNoTouchTimer <= 0 && player.HasPossession() && ball.pBallPhys.vPosition.y <= YARDS(3) &&
        player.bCtrlRange && BP_ControlRange(player, ball))
        ball.iTicksSinceTouch = 0;
}

bool BallPlayer::BP_ControlRange(HVQPlayer& player, HVQBall& ball)
{
    using enum HVQBall::EBallHeight;
    if (HVQPlayer* last = Match::GetLastPlayerTouched(); last && last != &player)
    {
        last->iNoTouchTimer = 20;
        if (BP_IsTackle(*last) && last->iTeam != player.iTeam)
        {
            BP_DoTackle(player, ball);
            return true;
        }
    }
    ball.iTicksSinceTouch = 0;
    // Header height, and whatever the enum lists before it, is not played here. By now the last
    // toucher's timer and the tick count have been set all the same.
    if (ball.eBallHeight <= BHEIGHT_HEADER)
        return false;
    if (ball.eBallHeight == BHEIGHT_FLOOR)
    {
        BP_ControlHeavyTouch(player, ball);
        AssignPossession(player);
        player.iNoTouchTimer = 10;
        return true;
    }
    // The heavy touch goes first because a return pass replaces both its velocity and its timer of
    // 10. Whether or not that pass comes off, the ball has been played, hence true.
    BP_ControlHeavyTouch(player);
    if (ball.eBallHeight == BHEIGHT_OKCONTROL)
        BR_PassKickAllowed(player);
    return true;
}

// Asks about the man who loses the ball, not the one who wins it. Once the ball is 2 yards away
// from him, taking it is no longer a tackle.
bool BallPlayer::BP_IsTackle(const HVQPlayer& tackled) { return tackled.fBallDist < YARDS(2) && !tackled.IsKeeper(); }

void BallPlayer::BP_DoTackle(HVQPlayer& tackler, HVQBall& ball)
{
    Vector3& velocity = ball.pBallPhys.vVelocity;
    velocity = Normalized(tackler.vToBall) * (tackler.fSpdScale * tackler.fSpeed * 1.13f);
    velocity.y = (Rand_GetFloatOne(kPlayStream) + 0.4f) * 0.5f / 7.5f;
    // BP_ControlRange has made sure that there is a last toucher. His 30 against the 5 of a
    // standing tackler leaves the tackler free first; after a slide, with 40, it is the other way
    // round.
    Match::GetLastPlayerTouched()->iNoTouchTimer = 30;
    tackler.iNoTouchTimer = tackler.iAssign == Assign::SLIDE ? 40 : 5;
    Match::LetLoose(tackler, EBallAction::DEFLECT, 5);
}

void BallPlayer::BP_ControlHeavyTouch(HVQPlayer& player)
{
    const bool goesAhead = AbsAngleDiff(player.team->pAI.tDribble.iDribDir, player.iFacing) <= DIRQTR;
    Match::SetLastPlayerTouched(player);
    Touch(Cushioned(player, YARDS(goesAhead ? 5 : 2)));
    player.iNoTouchTimer = 10;
}

void BallPlayer::BP_ControlHeavyTouch(HVQPlayer& player, HVQBall& ball)
{
    // The knock is added to his own run, so the ball leaves him even at full pace. A ball off to
    // his side turns its direction: an offset of 2 shifts it by 128 units.
    const Vector3 knock = DirToVec(player.iDir - Truncate(64 * player.vBallPRelative.x), 0.6235f);
    TouchAndKeep(player, OnGround(player.vVel) + knock + Vector3(0, ball.pBallPhys.vVelocity.y, 0));
}

void BallPlayer::BP_ControlTouch(HVQPlayer& player)
{
    TouchAndKeep(player, Cushioned(player, YARDS(1)));
    player.iNoTouchTimer = 10;
}

void BallPlayer::BP_ControlStopTouch(HVQPlayer& player)
{
    const BallPhys& ball = Match::GetBallPhys();
    const Vector3 way = player.vPos + DirToVec(player.iFacing, YARDS(0.2f)) - ball.vPosition;
    TouchAndKeep(player, OnGround(Normalized(way)) * BallLookUp::LookUpStop(MagnitudeXZ(way)) +
                             Vector3(0, ball.vVelocity.y, 0));
    player.iNoTouchTimer = 20;
}

/// As far ahead as he will get in 25 ticks; a bouncing ball is knocked down, and less far.
void BallPlayer::BP_ControlDribbleTouch(HVQPlayer& player)
{
    HVQBall& ball = Match::GetBall();
    const PAI::TDribble& dribble = player.team->pAI.tDribble;
    const bool isBouncing = ball.pBallPhys.vPosition.y > kBouncing;
    player.iDir = dribble.iDribDir;
    // If he would cover 15 feet, a bouncing ball is sent 8.4. The floor of one yard keeps the push
    // from fading to nothing when he hardly moves.
    const float distance =
        std::max(player.ApproxDistInTime(25, dribble.fDribbleMaxSpeed) * (isBouncing ? 0.56f : 1), YARDS(1));
    // Left at 2 or more, the count would make Ball2_Bounce treat a soft landing after this touch
    // as rolling.
    ball.pBallPhys.iBounces = 0;
    ball.pBallPhys.iBounced = false;
    // Taken from the ball, not from him, so that a ball beside him is drawn back into his path.
    const int direction = ball.DirFromBall(player.vPos + DirToVec(dribble.iDribDir, distance));
    TouchAndKeep(player, Pushed(direction, distance, isBouncing ? -kTouchRise : kTouchRise));
}

/// With nobody before him he knocks it on and runs after it.
void BallPlayer::BP_KnockAhead(HVQPlayer& player, HVQBall&)
{
    // 1 when he runs the way he means to go, 0.5 at a difference of 4096, and 0 from 8192 on.
    const float straightness = std::max(0, 512 - AbsAngleDiff(player.iDir, player.iHeading) / 16) / 512.0f;
    const float speed =
        player.fSpeed + 0.1f * straightness + 0.7f * (1.6f - player.pDat.GetAbilityFloat(Ability::Control));
    Touch(DirToVec(player.iDir - Truncate(4 * player.vBallPRelative.x), speed * player.fSpdScale) +
          Vector3(0, 0.1f, 0));
}

/// Who has just passed plays a ball that comes back to him straight on.
bool BallPlayer::BR_PassKickAllowed(HVQPlayer& player)
{
    if (player.iPass <= 0 || !Director::IsPlaying(EEventFlags::Pass))
        return false;
    HVQBall& ball = Match::GetBall();
    player.iNoTouchTimer = 60;
    player.iPass = 0;
    player.iDir = player.team->pAI.tPass.iPassDir;
    ball.Pass_AtTarget(player);
    if (ball.pBallPhys.vPosition.y > kBouncing)
    {
        ball.pBallPhys.vVelocity *= 0.7f;
        // The prediction flies copies of the ball, so after the cut in pace it has to start
        // afresh.
        Match::GetBallQ().Reset();
    }
    return true;
}

void BallPlayer::AssignPossession(HVQPlayer& player)
{
    if (player.iAssign != iPossessionState)
        player.SetAssign(iPossessionState);
    Match::Play_SetPossessionTeam(player.iTeam);
}

/// A ball that comes high or fast.
bool BallPlayer::NeedsControl(const HVQPlayer& player)
{
    // Looks 10 ticks ahead. Above 2 feet the height alone decides; below that, pace is measured
    // against his own run, so a ball at 20 mph beside a man running the same way at 15 needs no
    // control.
    const BallPhys& ball = Match::GetBallQ().IterateTime(10);
    return ball.vPosition.y > 2 || (DistanceToXZ(player.vPos, ball.vPosition) < YARDS(2) &&
                                    FPFtoMPH(MagnitudeXZ(ball.vVelocity - player.vVel)) > 10);
}

/// Lofted when it leads a runner or has far to go, else along the ground.
void BallPlayer::PassAction(HVQPlayer& player)
{
    HVQBall& ball = Match::GetBall();
    PAI& ai = player.team->pAI;
    player.iPass = 1;
    Director::EndCurrent();
    // A target picked beforehand stands, together with the spot already aimed at.
    if (!ai.tPass.pPassTarget)
    {
        ai.tPass.pPassTarget = &player.team->GetPassToPlayer(ai.tPass.iPassDir, &player);
        ball.vPassTarget = ai.tPass.vPassTarget = HVQBall::Ball_PassGetTarget(player, *ai.tPass.pPassTarget, false);
    }

    const HVQPlayer& receiver = *ai.tPass.pPassTarget;
    if (ai.iPassType == PAI::PASSTYPES::LEAD_FWD)
    {
        Match::View().Play(Commentary::ThroughPassLow, false);
        ball.Pass_AtHigh(player, true);
    }
    else if (receiver.fBallDist > YARDS(25))
    {
        if (std::abs(receiver.vPos.z - ball.pBallPhys.vPosition.z) > YARDS(12))
            Match::View().Play(Commentary::ThroughPassHigh, false);
        ball.Pass_AtHigh(player, false);
    }
    else
        ball.Pass_AtTarget(player);
    GameEvents::SetEvent(GEV_KICK);
    GameEvents::SetEvent(GEV_PASS);
}

/// In open play the script has moved on when he swung his leg; the shot that follows must not be skipped as well.
void BallPlayer::CrossAction(HVQPlayer& player)
{
    // Cross looks up its receiver in the current event, so the script may move on only after this
    // call.
    Match::GetBall().Cross(player, 1);
    Match::View().Play(Commentary::CrossTaken, false);
    GameEvents::SetEvent(GEV_KICK);
    if (!Director::IsPlaying(EEventFlags::Shoot))
        Director::EndCurrent();
}

void BallPlayer::ShootAction(HVQPlayer& player) { Match::GetBall().Shoot(player, player.iDir, false); }
void BallPlayer::ShootHeaderAction(HVQPlayer& player) { Match::GetBall().Shoot(player, player.iDir, true); }

void BallPlayer::ControlAction(HVQPlayer& player)
{
    // Having taken the ball down he is no longer waiting for a return, and BR_PassKickAllowed will
    // refuse until he passes again.
    player.iPass = 0;
    RunsOn(player) ? BP_ControlTouch(player) : BP_ControlStopTouch(player);
    AssignPossession(player);
}

void BallPlayer::DribbleAction(HVQPlayer& player)
{
    RunsOn(player) ? BP_ControlDribbleTouch(player) : BP_ControlStopTouch(player);
    AssignPossession(player);
}

void BallPlayer::GKAction(HVQPlayer& player) { Match::GetBall().Ball_GoalyKick(player); }

void BallPlayer::BallLaunchAction(HVQPlayer& player)
{
    BallAim::Launch();
    Match::SetLastPlayerTouched(player);
    player.iNoTouchTimer = 50;
    GameEvents::SetEvent(GEV_KICK);
    Match::AddFrameEvent(FrameEvent::Kick);
}
}
