// When the ball is dead: standing about, celebrating a goal or suffering it, and walking off.
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
Vector3 TunnelPoint(int index) { return OnGround(Match::View().toTunnel[index] * PitchView::metersToFeet); }

/// To the mouth of the tunnel and then into it, no faster than this.
template <class Point>
void HeadForTunnel(HVQPlayer& p, Point point, float pace)
{
    int& waypoint = p.iAssData0;
    if (waypoint == 0 && p.fDestDist < YARDS(4))
        p.SetDest(point(++waypoint));
    p.RunToPos(p.vDest, waypoint == 0 ? EStopMode::PassThrough : EStopMode::Decelerate);
    if (p.fSpeed > pace)
        p.bAccel = false;
}

void StopStrafing(HVQPlayer& p, Vector3 destination)
{
    p.ClearFlags(PLYR_ALLOW_STRAFE);
    p.iMotionType = EMotionMode::Normal;
    p.iAssData0 = 0;
    p.SetDest(destination);
}

Vector3 OnGoalLine(int index) { return {TunnelPoint(index).x, 0, Pitch::GetBottom()}; }

/// One that doesn't take him into the boards, if there is any.
void ShowFeelings(HVQPlayer& p, int type)
{
    AnimDB::List shows, onGrass;
    AnimDB::FindAnimMatches(shows, ~0u, AnimState::CELEBRATE, type, 0, 0, 0);
    for (const Anim* show : shows)
        if (const Vector3 end = p.vPos + Rotated(show->TotalMoveInFeet(), p.iFacing); Pitch::Inside(end, 0) == end)
            onGrass.push_back(show);
    p.PlayAnim(AnimDB::AnyOf(onGrass.empty() ? shows : onGrass, kPlayStream));
}
}

bool Idle::PLUpdate(HVQPlayer& p) const
{
    p.bAccel = false;
    p.iFacingDesired = p.iFacing;
    return true;
}

/// His team-mates gather around him and cheer, but not on the side that a scorer's camera sees him from.
static void RunTo(const HVQPlayer& scorer, HVQPlayer& p)
{
    constexpr float kBesideHim = YARDS(1.6f), kThere = YARDS(0.6f), kStaysThere = 0.5f;
    constexpr int kFlank = DIRQTR + DIR16TH;
    if (p.TestFlags(PLYR_ANIMLOCKED))
        return;
    const int toGoal = VecToDir(scorer.vToGoal),
              side = Director::IsLastKick()
                         ? p.iIDX * (DIRMASK / kPlayersPerTeam)
                         : std::clamp(AngleDiff(GetDirTo(scorer.vPos, p.vPos), toGoal), -kFlank, kFlank);
    p.SetDest(scorer.vPos + DirToVec(toGoal + side, kBesideHim));
    p.RunToPos(p.vDest, EStopMode::Decelerate);
    if (p.fSpeed > kRunningSpeed)
        p.bAccel = false;
    const int toHim = GetDirTo(p.vPos, scorer.vPos);
    const bool isThere = p.fDestDist < kThere && scorer.fSpeed < kStaysThere;
    p.StrafeIf(isThere, toHim);
    if (isThere && AbsAngleDiff(p.iFacing, toHim) < DIR8TH)
        ShowFeelings(p, AnimDB::CELEBRATE_P0::TYPE_TEAMMATE);
}

void Celebration::PLInit(HVQPlayer& p) const { StopStrafing(p, TunnelPoint(0)); }

/// Those who have won a shoot-out come from the halfway line: he waits for them, and they cheer together.
static bool IsAmongHisTeam(const HVQPlayer& p)
{
    constexpr float kNear = YARDS(8);
    return std::ranges::any_of(p.team->Outfield(), [&](const HVQPlayer* other) {
        return other != &p && DistanceToXZ(other->vPos, p.vPos) < kNear;
    });
}

/// After a second the camera finds the scorer, and he plays up to it.
bool Celebration::PLUpdate(HVQPlayer& p) const
{
    const HVQPlayer& scorer = *p.team->pPlayers[Referee::pLastAward.iPlayerFor];
    if (&p != &scorer && scorer.iAssign == Assign::CELEBRATION)
    {
        RunTo(scorer, p);
        return true;
    }
    if (Director::IsLastKick() && p.iAssTicks > 60 && IsAmongHisTeam(p))
    {
        p.bAccel = false;
        if (!p.TestFlags(PLYR_ANIMLOCKED) && p.fSpeed == 0)
            ShowFeelings(p, AnimDB::CELEBRATE_P0::TYPE_TEAMMATE);
        return true;
    }
    HeadForTunnel(p, TunnelPoint, kRunningSpeed);
    if (p.iAssTicks == 60 && &p == &scorer)
    {
        Match::View().FollowScorer(p.Figure(), {p.vPos.x > 0 ? -7 : 7, 1, p.vPos.z > 0 ? -7 : 7});
        ShowFeelings(p, AnimDB::CELEBRATE_P0::TYPE_SCORER);
    }
    return true;
}

void Reaction::PLInit(HVQPlayer& p) const { StopStrafing(p, p.vPos); }

/// It only sinks in once he has pulled up.
bool Reaction::PLUpdate(HVQPlayer& p) const
{
    constexpr float kPulledUp = 0.4f;
    int& hasSunkIn = p.iAssData0;
    p.bAccel = false;
    p.iDir = p.iFacing;
    if (hasSunkIn == 0 && p.fSpeed < kPulledUp)
    {
        hasSunkIn = 1;
        ShowFeelings(p, AnimDB::CELEBRATE_P0::TYPE_OPPONENT);
    }
    return hasSunkIn == 0 || p.TestFlags(PLYR_ANIMLOCKED);
}

void WalkOff::PLInit(HVQPlayer& p) const { StopStrafing(p, OnGoalLine(0)); }

bool WalkOff::PLUpdate(HVQPlayer& p) const
{
    HeadForTunnel(p, OnGoalLine, 1);
    if (p.fDestDist > YARDS(1))
        p.Stroll();
    return true;
}

void Test::PLInit(HVQPlayer& p) const { p.vDest = p.vPos - Vector3(0, 0, YARDS(8)); }

bool Test::PLUpdate(HVQPlayer& p) const
{
    if (!p.TestFlags(PLYR_ANIMLOCKED))
        p.RunToPos(p.vDest, EStopMode::Decelerate);
    p.StrafeIf(true, p.iBallDir);
    p.vDest.z = p.vPos.z + YARDS(2) * arrowKeys;
    return true;
}
}
