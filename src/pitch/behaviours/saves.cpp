// The goalkeeper in the air. Whether he gets there is in the record: he tips the ball round or over, parries it to
// whoever has the rebound, catches a cross, or falls short of a goal.
#include "pitch/ball/ball_aim.h"
#include "pitch/ball/true_flight.h"
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
void Deflect(HVQPlayer& p)
{
    Match::View().Play(
        Match::GetLastBallAction() == EBallAction::HEADER ? Commentary::HeaderSaved : Commentary::ShotSaved, true);
    Match::AddFrameEvent(FrameEvent::Kick);
    Match::LetLoose(p, EBallAction::DEFLECT, 5);
}

/// Round the post when it is low or going that way, else over the bar.
void TipBehind(HVQPlayer& p)
{
    BallPhys& ball = Match::GetBallPhys();
    const float sideways = p.InSpaceX(ball.vVelocity);
    Vector3 aim = p.team->DefendingGoalPosition();
    if (ball.vPosition.y < YARDS(1) || (std::abs(sideways) > 0.3f && ball.vPosition.y < YARDS(2)))
    {
        aim.x =
            std::copysign(YARDS(5), std::abs(ball.vPosition.x) > YARDS(1) ? ball.vPosition.x : sideways * p.fAttackDir);
        aim.y = YARDS(1) + Rand_GetFloatOne(kVarietyStream) * YARDS(1.3f);
        BallLaunch::BALL_LaunchTo2(Match::GetBall(), aim, 0.7f * ball.fSpeed);
        ball.vVelocity.y = std::min(ball.vVelocity.y, 0.25f);
    }
    else
    {
        aim.y = YARDS(4);
        ball.vVelocity = {ball.vVelocity.x * 0.5f, 0.6f, ball.vVelocity.z * 0.25f};
    }
    TrueFlight::KeepOut(ball, aim);
    Deflect(p);
}

/// Out into the box, towards whoever the record says got there first.
void ParryOut(HVQPlayer& p)
{
    Director::EndCurrent();
    const bool isCleared = Director::EndsIn(EEventFlags::Turnover);
    const HVQTeam& side = isCleared ? *p.team : *p.team->opposing;
    HVQPlayer& receiver = isCleared ? side.GetPlayerNearestFromOrder(Rand_GetBetween(kPlayStream, 0, 3))
                                    : *side.pPlayers[Director::GetCurrent()->targetPlayerIndex];
    Director::EndCurrent();

    HVQBall& ball = Match::GetBall();
    const Vector3 from = ball.pBallPhys.vPosition;
    Vector3 way = receiver.vPos - from;
    way.z = std::max(way.z * p.fAttackDir, YARDS(2)) * p.fAttackDir;
    ball.pBallPhys.vVelocity = 0.6f * Normalized(way);
    TrueFlight::KeepInPlay(ball.pBallPhys);
    Deflect(p);
    ball.vPassTarget = Match::GetBallQ().IterateTime(50).vPosition;
    receiver.SetAssign(Assign::PASS_TARGET);
}

void Hold(HVQPlayer& p)
{
    Match::LetLoose(p, EBallAction::DEFLECT, 0);
    Match::GetBall().bHeld = true;
}

bool IsCatching(const HVQPlayer& p)
{
    return p.animCtrl.eState == AnimState::GKDIVE && p.animCtrl.pCur->iParams[2] == AnimDB::GK_DIVE_P2::OUTCOME_CATCH;
}
}

bool GKDive::HasReached(const HVQPlayer& p, Vector3 ahead, Vector3 ball)
{
    return ebVecDotXZ(ball - p.vPos, ahead) < 1.5f || -ball.z * p.fAttackDir > Pitch::GetTop() - 2.5f;
}

void GKDive::SaveIfDue(HVQPlayer& p)
{
    const bool isDiving = p.iAssign == Assign::GK_DIVE;
    const Vector3 ball = Match::GetBallPosition();
    const bool isDue = isDiving ? p.iAssTicks >= p.iAssData0 : HasReached(p, DirToVec(p.iFacing), ball);
    if (!Goalie::IsShotComing(p) || !Director::EndsIn(Director::kAnySave) || !isDue)
        return;
    Director::EndsIn(EEventFlags::Parry) ? ParryOut(p) : TipBehind(p);
}

/// For a ball that he gets, he is drawn to it; for one that beats him he is late, and it is past his hands already.
void GKDive::Start(HVQPlayer& p, const Anim& dive, const TBallPredict2& meeting)
{
    constexpr int kLate = 7;
    constexpr float kQuickest = 2;
    const bool getsIt = Director::EndsIn(Director::kAnySave);
    const int ticks = std::max(meeting.iTime + (getsIt ? 0 : kLate), 1);
    p.PlayAnim(&dive, std::min(static_cast<float>(dive.TicksToContact()) / ticks, kQuickest));
    p.vDest = meeting.vPos;
    p.vTend =
        getsIt ? meeting.vPos - p.vPos - Rotated(dive.ActionPointInFeet(), p.iFacing) - p.CarriedIn(ticks) : Vector3(0);
    p.iAssign == Assign::GK_DIVE ? p.StartAssign(Assign::GK_DIVE) : p.InsertAssign(Assign::GK_DIVE);
    p.iAssData0 = meeting.iTime;
    p.iAssData1 = Goalie::IsShotComing(p);
}

void GKDive::PLInit(HVQPlayer& p) const { p.SetFlags(PLYR_ANIMLOCKED); }

bool GKDive::PLUpdate(HVQPlayer& p) const
{
    const int ticksToBall = p.iAssData0;
    int& isForThisShot = p.iAssData1;
    p.DrawToBall();
    if (p.animCtrl.HasReachedContact())
        p.fInterval = 1;

    if (IsCatching(p) && p.iAssTicks == ticksToBall)
        Hold(p);
    if (!isForThisShot && Goalie::IsShotComing(p) && Director::EndsIn(Director::kAnySave))
        Goalie::GKPreDive(p); // at the rebound, before he is up again
    if (isForThisShot)
        SaveIfDue(p);
    isForThisShot = isForThisShot && Goalie::IsShotComing(p);

    if (!p.animCtrl.bFinished)
        return true;
    p.ClearFlags(PLYR_ANIMLOCKED);
    if (Match::GetBall().bHeld)
        Director::requestEnd = true;
    return false;
}

void GKClaim::PLInit(HVQPlayer& p) const { p.iMotionType = EMotionMode::Normal; }

/// He runs under the cross and takes it as soon as his hands can get to it.
bool GKClaim::PLUpdate(HVQPlayer& p) const
{
    const TBallPredict2 drop = Match::GetBallQ().GetHeadHeight();
    const bool isRising = Match::GetBallPhys().vVelocity.y > 0 && Match::GetBallPhys().iBounces == 0;
    p.vDest = drop.iTime >= 0 ? OnGround(drop.vPos)
              : isRising      ? OnGround(Match::GetBall().vPassTarget)
                              : InterceptDef::SetDest_Ball(p, 10);
    p.StrafeIf(DistanceToXZ(p.vPos, p.vDest) < YARDS(2), p.iBallDir);
    p.RunToPos(p.vDest, EStopMode::Decelerate);

    if (const Anim* leap = p.FindGKCatchAnim())
    {
        const int ticks = leap->TicksToContact();
        p.assQ.SetCurAssign(Assign::GOALYBALL);
        GKDive::Start(p, *leap, {ticks, Match::BallIn(ticks)});
    }
    else if (p.fBallDist < YARDS(1) && Match::GetBallPosition().y < BallQ::kHeadHeight)
        p.SetAssign(Assign::GOALYBALL);
    return true;
}

void GoalyBall::PLInit(HVQPlayer& p) const
{
    Hold(p);
    p.PlayAnim(AnimDB::FindAnimExact(AnimState::GKTHROW, AnimDB::GK_THROW_P0::TYPE_ROLL, 0));
}

/// With the ball safe in his hands the move is over.
bool GoalyBall::PLUpdate(HVQPlayer& p) const
{
    if (!p.animCtrl.HasReachedContact())
        return true;
    if (Director::EndsIn(EEventFlags::Save | EEventFlags::Turnover))
        Director::requestEnd = true;
    Match::GetBall().bHeld = false;
    p.iDir = p.iFacing;
    Match::GetBall().Pass(p);
    p.SetAssign(Assign::GOALY);
    return true;
}
}
