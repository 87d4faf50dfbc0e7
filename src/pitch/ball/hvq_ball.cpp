/*
 * Advances the ball by a tick, keeps the values derived from its place in step, and settles how it
 * meets the net and whether a goal counts. Update either draws a held ball towards the hands of
 * the last player to touch it or lets the physics move it. Ball2_GoalCollision belongs after
 * Update, because it tells from the saved vPrevPos which side the ball came from. CheckGoals then
 * reads the flags left by that collision step, and UpdateVisual hands the result to the view.
 */
#include "pitch/ball/hvq_ball.h"

#include "engine/core/log.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr float kGoalMouth = Pitch::GetTop() + 0.2f, kBackOfNet = Pitch::GetTop() + Pitch::kNetDepth;
// Negative, so the ball turns back: with 0.3 of its speed from the roof, and 0.1 from the sides or
// the back.
constexpr float kRoofBounce = -0.3f, kNetBounce = -0.1f;

// Taking z without its sign serves both ends. A ball exactly on the roof or the back net is
// inside, one exactly on the line of a post is not; the clamps below rely on this.
bool IsInsideGoal(Vector3 p)
{
    return std::abs(p.x) < Pitch::kPost && p.y <= Pitch::kCrossbar && std::abs(p.z) > kGoalMouth &&
           std::abs(p.z) <= kBackOfNet;
}
}

void HVQBall::Reset()
{
    *this = {};
    pBallPhys.Reset();
    Locate();
}

void HVQBall::SetPosition(Vector3 v)
{
    pBallPhys.SetPosition(v);
    Locate();
    Match::GetBallQ().Reset();
}

void HVQBall::Locate()
{
    const Vector3& at = pBallPhys.vPosition;
    iZone = ZoneSys::FromPosition57(at);
    eBallHeight = GetBallHeight(at.y);
    // To the nearest multiple of 12 feet, at either end: 20 becomes 24, 17 becomes 12 and -20
    // becomes -24.
    zPosRounded = std::floor(at.z / 12 + 0.5f) * 12;
}

HVQBall::EBallHeight HVQBall::GetBallHeight(float h)
{
    using enum EBallHeight;
    // Rising limits, and the first one above h decides, so their order matters. 0.9 itself is
    // already OKCONTROL, 3 is CHESTCONTROL, and from 9 up nothing matches.
    constexpr std::pair<float, EBallHeight> kBelow[] = {
        {0.9f, BHEIGHT_FLOOR}, {2.7f, BHEIGHT_OKCONTROL}, {5.1f, BHEIGHT_CHESTCONTROL},
        {5.7f, BHEIGHT_HEAD},  {9, BHEIGHT_HEADER},
    };
    for (const auto& [limit, height] : kBelow)
        if (h < limit)
            return height;
    return BHEIGHT_TOOHIGH;
}

static Vector3 HandsOf(const HVQPlayer& holder)
{
    return Rotated(holder.animCtrl.vHand * HVQBall::fff, holder.iFacing) + holder.vPos;
}

/// It comes to them no faster than it flew.
void HVQBall::GoIntoHands(const HVQPlayer& holder)
{
    constexpr float kQuickest = 0.7f, kShare = 0.75f;
    const Vector3 way = HandsOf(holder) - pBallPhys.vPosition;
    // Three quarters of the gap, but at most 0.7 feet a tick: a gap of 0.4 closes by 0.3, a gap of
    // 2 by 0.7. The floor of 0.001 prevents a division by zero once it is there.
    pBallPhys.vPosition += way * std::min(kShare, kQuickest / std::max(glm::length(way), 0.001f));
    pBallPhys.vVelocity = {};
    Match::GetBallQ().Reset();
}

void HVQBall::Update()
{
    Vector3& at = pBallPhys.vPosition;
    const HVQPlayer* last = Match::GetLastPlayerTouched();
    vPrevPos = at;
    // This leaves before the counters below, so they stand still while the ball is held. A held
    // ball that nobody has touched falls through to the physics.
    if (bHeld && last)
        return GoIntoHands(*last);

    pBallPhys.Update();
    if (std::abs(at.z) > Pitch::GetTop() + Pitch::kSurround)
    {
        // Only z goes back. Sideways and upward speed keep 0.3, and speed along the pitch turns
        // round with 0.3 * 0.6 = 0.18 of itself.
        at.z = vPrevPos.z;
        pBallPhys.vVelocity *= 0.3f;
        pBallPhys.vVelocity.z *= -0.6f;
        Match::GetBallQ().Reset();
    }
    Locate();
    iKicked -= iKicked > 0;
    // The count goes up in every free tick, since it stands first in the condition. A player who
    // stays within a yard and a half keeps the ball from becoming loose, however long ago he
    // touched it.
    if (++iTicksSinceTouch > 70 && (!last || last->fBallDist > YARDS(1.5f)))
        iStatus = EStatus::LOOSE;
}

void HVQBall::UpdateVisual() const
{
    constexpr float kInHand = 0.4f;
    const HVQPlayer* holder = bHeld ? Match::GetLastPlayerTouched() : nullptr;
    const bool isInHand =
        holder && holder->animCtrl.fBlendTime == 0 && glm::distance(HandsOf(*holder), pBallPhys.vPosition) < kInHand;
    Match::View().ball = {pBallPhys.vPosition * PitchView::feetToMeters + Vector3(0, PitchView::kBallRadius, 0),
                          pBallPhys.qOrientation, isInHand ? holder->Figure() : -1};
}

/// The only way into a goal, and out of it, is over the line.
void HVQBall::Ball2_GoalCollision()
{
    bInGoalPrev = bInGoal;
    bInGoal = IsInsideGoal(pBallPhys.vPosition);
    // The state of the tick before decides: a ball already in is kept in, and a ball newly in must
    // prove that it came over the line.
    if (bInGoalPrev)
        HoldInNet();
    else if (bInGoal)
        BounceOffNet();
}

// Call it before the ball is put back, so that the view gets the place and speed of the impact.
void HVQBall::HitNet() const
{
    Match::AddFrameEvent(FrameEvent::Net);
    Match::View().SetGoal(12, pBallPhys.vPosition.z < 0, pBallPhys.vPosition, pBallPhys.vVelocity);
}

void HVQBall::BounceOffNet()
{
    const auto bounce = [this](int axis, float net, float rebound) {
        HitNet();
        pBallPhys.vPosition[axis] = std::copysign(net, vPrevPos[axis]);
        pBallPhys.vVelocity[axis] *= rebound;
        bInGoal = false;
    };
    // If no case fits, it came through the mouth and bInGoal stays true. From x = 13 to x = 11.5,
    // it is put back at 12 and is not in. The back needs 0.2 more, because a ball exactly on that
    // net would count as inside.
    if (vPrevPos.y >= Pitch::kCrossbar)
        bounce(1, Pitch::kCrossbar, kRoofBounce);
    else if (std::abs(vPrevPos.x) >= Pitch::kPost)
        bounce(0, Pitch::kPost, kNetBounce);
    else if (std::abs(vPrevPos.z) >= kBackOfNet)
        bounce(2, kBackOfNet + 0.2f, kNetBounce);
}

void HVQBall::HoldInNet()
{
    // Each axis is held by itself, so a ball in a corner can hit two nets in one tick. It counts
    // as in again, although it had gone beyond the net.
    const auto hold = [this](int axis, float net, float rebound) {
        float &at = pBallPhys.vPosition[axis], &velocity = pBallPhys.vVelocity[axis];
        if (std::abs(at) <= net)
            return;
        HitNet();
        at = std::copysign(net, at);
        velocity *= rebound;
        bInGoal = true;
    };
    hold(2, kBackOfNet, kNetBounce);
    hold(1, Pitch::kCrossbar, kRoofBounce);
    hold(0, YARDS(3.5f), kNetBounce);
    if (pBallPhys.vVelocity.z * pBallPhys.vPosition.z <
        0) // the slack of the net drags at it, or it would roll out again
        pBallPhys.vVelocity.z *= 0.94f;
}

/// The pitch re-enacts and decides nothing: only a goal that was recorded counts.
std::optional<RefAward> HVQBall::CheckGoals() const
{
    const Vector3& at = pBallPhys.vPosition;
    if (!bInGoal || std::abs(at.z) <= Pitch::GetTop() || std::abs(at.x) >= Pitch::kPost)
        return std::nullopt;
    // Any touch under way that doesn't end in a goal refuses it. The warning comes only in the
    // first tick inside, not for as long as the ball lies there.
    if (Director::GetCurrent() && !Director::EndsIn(EEventFlags::Goal))
    {
        if (!bInGoalPrev)
            engine::Log::Warning("Shouldn't have scored!");
        return std::nullopt;
    }
    // The product is positive at the end that team 0 attacks, whichever way it plays: -1 * -175
    // gives the goal to team 0.
    const int scorers = Match::GetTeam(0).fAttackDir * at.z > 0 ? 0 : 1;
    const HVQPlayer* last = Match::GetLastPlayerTouched();
    Match::AddFrameEvent(FrameEvent::Goal);
    Match::View().Play(Commentary::ShotScored, true);
    return RefAward(Match::GetLastTeamTouched() == scorers ? EAward::RAW_GOAL : EAward::RAW_OWNGOAL, at, scorers,
                    last ? last->iIDX : 0, 0);
}
}
