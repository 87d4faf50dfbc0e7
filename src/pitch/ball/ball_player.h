#pragma once
// What a player's body does to the ball: the touches that bring it under control or push it on, the tackle, and the
// actions that an animation fires in the frame in which it meets the ball.

#include "pitch/player/assignments.h"

namespace HVQEngine
{
class HVQBall;

struct BallPlayer
{
    static constexpr Assign iPossessionState = Assign::POSSESSION;

    /// A ball that reaches a player of the side in possession is played, ready or not. Opponents never get it.
    static void Handle(HVQPlayer& player, HVQBall& ball);
    static bool NeedsControl(const HVQPlayer& player);
    static void AssignPossession(HVQPlayer& player);

    static bool BP_ControlRange(HVQPlayer& player, HVQBall& ball);
    static bool BP_IsTackle(const HVQPlayer& tackled);
    static void BP_DoTackle(HVQPlayer& tackler, HVQBall& ball);
    /// Of a raised ball, and of one on the floor.
    static void BP_ControlHeavyTouch(HVQPlayer& player);
    static void BP_ControlHeavyTouch(HVQPlayer& player, HVQBall& ball);
    static void BP_ControlTouch(HVQPlayer& player);
    static void BP_ControlStopTouch(HVQPlayer& player);
    static void BP_ControlDribbleTouch(HVQPlayer& player);
    static void BP_KnockAhead(HVQPlayer& player, HVQBall& ball);
    static bool BR_PassKickAllowed(HVQPlayer& player);

    static void PassAction(HVQPlayer& player);
    static void CrossAction(HVQPlayer& player);
    static void ShootAction(HVQPlayer& player);
    static void ShootHeaderAction(HVQPlayer& player);
    static void ControlAction(HVQPlayer& player);
    static void DribbleAction(HVQPlayer& player);
    static void GKAction(HVQPlayer& player);
    static void BallLaunchAction(HVQPlayer& player);
};
}
