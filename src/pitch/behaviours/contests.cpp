// What a player can't be called away from: meeting the ball, tackling and falling. Each lasts as long as its animation.
#include "pitch/ball/ball_player.h"
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
void BallInteract::PLInit(HVQPlayer& p) const
{
    p.SetFlags(PLYR_LOCKED);
    p.vTendApply = {};
}

bool BallInteract::PLUpdate(HVQPlayer& p) const
{
    constexpr float kReach = 2.6f;
    p.DrawToBall();
    p.iFacingDesired = p.iHeading = p.iFacing;
    if (p.animCtrl.HasReachedContact())
    {
        p.vTend = {};
        if (p.pBallActionCallback && DistanceToXZ(p.vPos + p.vActionOffset, Match::GetBallPosition()) < kReach)
            std::exchange(p.pBallActionCallback, nullptr)(p);
    }
    p.vDest = p.vPos;
    if (p.TestFlags(PLYR_ANIMLOCKED))
        return true;
    if (std::exchange(p.pBallActionCallback, nullptr) && !p.team->pAI.pPlayer) // he has missed it: it is still his
        p.SetAssign(Assign::POSSESSION);
    p.ClearFlags(PLYR_LOCKED);
    return false;
}

void Fall::PLInit(HVQPlayer& p) const
{
    p.PlayAnim(AnimDB::FindAnimExact(AnimState::FALL, AnimDB::FALL_P0::TYPE_STUMBLE, 0));
    p.SetFlags(PLYR_LOCKED);
}

void StandTackle::PLInit(HVQPlayer& p) const
{
    p.PlayAnim(p.FindTackleAnim(DirTo8(p.Dir2Pos(Match::BallIn(16)) - p.iFacing), AnimDB::TACKLE_P1::STAND));
    p.SetFlags(PLYR_LOCKED);
}

/// It is his own momentum that carries him, not the animation.
void SlideTackle::PLInit(HVQPlayer& p) const
{
    p.PlayAnim(p.FindTackleAnim(0, AnimDB::TACKLE_P1::SLIDE));
    p.ClearFlags(PLYR_ANIMLOCKED);
    p.vVel *= 1.3f;
    p.fSpeed *= 1.3f;
    p.iMotionType = EMotionMode::Sliding;
    p.SetFlags(PLYR_LOCKED);
}

bool Contest::PLUpdate(HVQPlayer& p) const
{
    BallPlayer::Handle(p, Match::GetBall());
    p.fSpeed *= 0.96f;
    const bool isPlaying = p.animCtrl.eState == AnimState::TACKLE || p.animCtrl.eState == AnimState::FALL;
    if (isPlaying && !p.animCtrl.bFinished)
        return true;
    p.ClearFlags(PLYR_ANIMLOCKED | PLYR_LOCKED);
    p.iMotionType = EMotionMode::Normal;
    return false;
}
}
