// The side without the ball keeps its shape, picks up runners, and sends one man to close the ball down. They all go
// through the motions: only the record takes the ball off anybody.
#include "pitch/ball/ball_player.h"
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr int kTicksBetweenLooks = 18;

/// Nobody has it, and the record has given it to his side.
bool IsFreeBall(const HVQPlayer& p)
{
    const HVQPlayer* last = Match::GetLastPlayerTouched();
    return !Match::IsBallUnderControl() && Director::GetCurrent() && Director::GetCurrent()->team == p.iTeam &&
           (!last || last == &p || last->fBallDist > YARDS(2));
}

/// It isn't his ball, so his foot must come too late or fall short.
bool WouldReachBall(const HVQPlayer& p, const Anim& tackle, Vector3 carriedInATick)
{
    constexpr float kShort = 2.4f;
    constexpr int kFootIsOut = 4; // so many ticks before and after
    const int contact = tackle.TicksToContact();
    for (int tick = contact - kFootIsOut; tick <= contact + kFootIsOut; ++tick)
    {
        const Vector3 foot =
            p.vPos + carriedInATick * static_cast<float>(tick) + Rotated(tackle.ActionPointInFeet(), p.iFacing);
        if (DistanceToXZ(foot, Match::BallIn(tick)) < kShort)
            return true;
    }
    return false;
}

/// A foot in, a jump with the attacker, or now and then a slide. True for a tackle.
bool Challenge(HVQPlayer& p, Vector3 destination)
{
    const Vector3 ball = Match::BallIn(16);
    const int sector = DirTo8(p.Dir2Pos(ball) - p.iFacing);
    if (p.TestFlags(PLYR_ANIMLOCKED))
        return false;
    const Anim* tackle = p.FindTackleAnim(sector, AnimDB::TACKLE_P1::STAND);
    if (Match::IsBallUnderControl() && p.fBallDist < YARDS(2) && tackle &&
        !WouldReachBall(p, *tackle,
                        Rotated(tackle->vMoveToContact, p.iFacing) / static_cast<float>(tackle->TicksToContact())))
    {
        p.InsertAssign(Assign::TACKLE);
        return true;
    }
    if (!Match::IsBallUnderControl() && ball.y > YARDS(2.2f) && DistanceToXZ(ball, destination) < YARDS(1.5f) &&
        DistanceToXZ(ball, p.vPos) < YARDS(3))
        p.PlayAnim(p.FindHeaderAnim());
    if (ball.y < YARDS(0.5f) && DistanceToXZ(ball, p.vPos) < YARDS(3) && sector == 0 &&
        Rand_GetRange(kScatterStream, 100) <= 2 && p.fSpeed > 1 &&
        !WouldReachBall(p, *p.FindTackleAnim(0, AnimDB::TACKLE_P1::SLIDE), p.vVel))
        p.InsertAssign(Assign::SLIDE);
    return false;
}
}

void Defend::PLInit(HVQPlayer& p) const
{
    p.ClearFlags(PLYR_NOMARK);
    p.FindDefendingPlace(Match::GetBall().iZone);
    p.iAssData0 = p.iAssData1 = p.iAssData2 = p.iAssData3 = 0;
    p.iMotionType = EMotionMode::Normal;
}

bool Defend::PLUpdate(HVQPlayer& p) const
{
    int& ticksToLook = p.iAssData1; // for a man to mark
    p.StrafeIf(p.IsNearlyThere(6), p.iBallDir);
    if (p.fFormDist < YARDS(1))
        p.SetFlags(PLYR_FORMATION_REACHED);
    if (--ticksToLook < 0)
    {
        ticksToLook = 60 - Rand_GetRange(kPlayStream, 50) / 2;
        if (p.ShouldMark())
        {
            p.SetAssign(Assign::MARKING);
            return true;
        }
    }
    if (p.ShouldIntercept())
        return true;
    if (Match::IsBallUnderControl() && p.HasPossession())
    {
        p.SetAssign(Assign::ATTACK);
        return true;
    }

    p.FindDefendingPlace(p.team->opposing->FollowedZone());
    if (p.LooksRound() && glm::distance(p.vFormPos, p.vDest) > YARDS(3))
        p.vDest = p.vFormPos;
    p.RunToPos(p.vDest, EStopMode::Decelerate);
    BallPlayer::Handle(p, Match::GetBall());
    return true;
}

/// Halfway between his man and his place, for six seconds at most.
bool Marking::PLUpdate(HVQPlayer& p) const
{
    HVQPlayer& man = p.HisMan();
    const Vector3 goalSide = p.team->GetMarkingPos(p.iMarking);
    const bool isInSight = glm::distance(p.vPos, goalSide) < YARDS(50);
    p.FindDefendingPlace(Match::GetBall().iZone);
    if (isInSight && p.iAssTicks % 24 == 0)
        p.vDest = Pitch::Inside((goalSide + p.vFormPos) / 2.0f, YARDS(1));
    const bool sticks = isInSight && DistanceToXZ(p.vPos, p.vDest) <= YARDS(20) && p.iAssTicks <= 360 &&
                        !(p.HasPossession() && Match::IsBallUnderControl());
    p.StrafeIf(p.IsNearlyThere(6), p.Dir2Pos(man.vPos));
    p.RunToPos(p.vDest, EStopMode::Decelerate);

    if (!p.ShouldIntercept() && !sticks)
        p.SetAssign(p.HasPossession() ? Assign::ATTACK : Assign::DEFEND);
    return true;
}

Vector3 InterceptDef::SetDest_Ball(const HVQPlayer& p, int ticks)
{
    const Vector3 ball = OnGround(Match::BallIn(ticks));
    return ball - 1.53f * Normalized(ball - p.vPos);
}

/// Six yards from the ball, between it and the near post.
Vector3 InterceptDef::SetDest_Hold(const HVQPlayer& p)
{
    const Vector3 ball = OnGround(Match::GetBallPosition());
    const Vector3 post = p.team->DefendingGoalPosition() + Vector3(ball.x < 0 ? YARDS(-5) : YARDS(5), 0, 0);
    return ball + YARDS(IsFreeBall(p) && p.iInterceptOrder == 0 ? 4 : 6) * Normalized(post - ball);
}

Vector3 InterceptDef::PlayerInt_TaskNormal(const HVQPlayer& p)
{
    const TBallPredict2& drop = Match::GetBallQ().GetHeadHeight();
    return drop.iTime < 1 ? SetDest_Ball(p, Truncate(p.fIntercept)) : OnGround(drop.vPos);
}

/// Under a high ball, at a free one that he will reach first, else goal side of it.
Vector3 InterceptDef::PlayerInt_SetDest(const HVQPlayer& p)
{
    if (const int drop = Match::GetBallQ().GetHeadHeight().iTime; drop >= 7)
        return OnGround(Match::BallIn(drop - 6));
    return IsFreeBall(p) && p.FavouriteForBall(0) ? PlayerInt_TaskNormal(p) : SetDest_Hold(p);
}

void InterceptDef::PLInit(HVQPlayer& p) const
{
    const int slowness = 100 - p.pDat.GetAbility(Ability::Reactions);
    p.iReactionTime = slowness / 10 + Rand_GetRange(kPlayStream, slowness / 4) + 8;
}

bool InterceptDef::PLUpdate(HVQPlayer& p) const
{
    p.FindDefendingPlace(Match::GetBall().iZone);
    if (p.HasPossession() ? Match::IsBallUnderControl() : p.iInterceptOrder >= 1)
    {
        p.StartAssign(p.HasPossession() ? Assign::ATTACK : Assign::DEFEND);
        return true;
    }

    const Vector3 destination = Pitch::Inside(PlayerInt_SetDest(p), 1);
    if (--p.iReactionTime <= 0)
    {
        p.iReactionTime = kTicksBetweenLooks;
        p.vDest = destination;
    }
    p.StrafeIf(DistanceToXZ(p.vPos, p.vDest) < YARDS(3), p.iBallDir);
    p.RunToPos(p.vDest, EStopMode::Decelerate);
    if (p.fDestDist < 1)
        p.iDir = p.iBallDir;
    if (!Challenge(p, destination))
        BallPlayer::Handle(p, Match::GetBall());
    return true;
}
}
