#pragma once
// Everything that a player can be told to do, one class for each assignment.

#include "pitch/animation/anim_db.h"
#include "pitch/player/assignments.h"

namespace HVQEngine
{
struct TBallPredict2;

/// Ticks for which a taker stands over the ball before he runs up.
constexpr int kSizingUp = 100;

// clang-format off
// behaviours/contests.cpp
struct BallInteract : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct Contest      : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; };
struct Fall         : Contest        { void PLInit(HVQPlayer& p) const override; };
struct StandTackle  : Contest        { void PLInit(HVQPlayer& p) const override; };
struct SlideTackle  : Contest        { void PLInit(HVQPlayer& p) const override; };

// behaviours/on_the_ball.cpp
struct Possession   : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct PassTarget   : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };

// behaviours/defending.cpp
struct Defend       : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct Marking      : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; };

// behaviours/lining_up.cpp
struct FormationA   : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct FormationD   : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct SPAttack     : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct SPMark       : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct Wall         : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };

// behaviours/takers.cpp
struct WaitWhistle      : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; };
struct PKickOff         : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct ThrowIn          : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct Corner           : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct FreeKick         : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct FreeKickPass     : FreeKick       { bool PLUpdate(HVQPlayer& p) const override; };
struct FreeKickIndirect : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct Penalty          : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct GoalKick         : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };

// behaviours/saves.cpp
struct GKClaim      : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct GoalyBall    : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };

// behaviours/after_play.cpp
struct Idle         : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; };
struct Celebration  : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct Reaction     : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
struct WalkOff      : BehaviourFuncs { bool PLUpdate(HVQPlayer& p) const override; void PLInit(HVQPlayer& p) const override; };
// clang-format on

/// A man to be steered by hand, for trying animations out: behaviours/after_play.cpp
struct Test : BehaviourFuncs
{
    static inline int arrowKeys = 0; // 1 for up, -1 for down

    bool PLUpdate(HVQPlayer& p) const override;
    void PLInit(HVQPlayer& p) const override;
};

struct SubBehaviourFuncs
{
    void (*pInit)(HVQPlayer&);
    void (*pUpdate)(HVQPlayer&);
};

/// behaviours/support_runs.cpp
struct Attack : BehaviourFuncs
{
    using AttSubTask = HVQEngine::AttSubTask;
    static const std::array<SubBehaviourFuncs, static_cast<int>(PLYATT_NUM)> subBehaviours;

    bool PLUpdate(HVQPlayer& p) const override;
    void PLInit(HVQPlayer& p) const override;
    static void PA_Support(HVQPlayer& p);
    static bool PA_CheckOffside(HVQPlayer& p);
};

/// behaviours/defending.cpp
struct InterceptDef : BehaviourFuncs
{
    bool PLUpdate(HVQPlayer& p) const override;
    void PLInit(HVQPlayer& p) const override;
    /// A stride short of where the ball will be.
    static Vector3 SetDest_Ball(const HVQPlayer& p, int ticks);
    static Vector3 SetDest_Hold(const HVQPlayer& p);
    static Vector3 PlayerInt_TaskNormal(const HVQPlayer& p);
    static Vector3 PlayerInt_SetDest(const HVQPlayer& p);
};

/// behaviours/goalkeeper.cpp
struct Goalie : BehaviourFuncs
{
    enum class EGKState { Position = 0, PreDive = 1, AirIntercept = 2, CloseDown = 3, Penalty = 4 };

    bool PLUpdate(HVQPlayer& p) const override;
    void PLInit(HVQPlayer& p) const override;
    static Vector3 GK_Position(const HVQPlayer& p, Vector3 ball);
    static void GKSetPenalty(HVQPlayer& p);
    /// The other side has shot, and nobody has touched the ball since.
    static bool IsShotComing(const HVQPlayer& p);
    /// Dives if the moment has come.
    static bool GKPreDive(HVQPlayer& p);
};

/// behaviours/saves.cpp
struct GKDive : BehaviourFuncs
{
    bool PLUpdate(HVQPlayer& p) const override;
    void PLInit(HVQPlayer& p) const override;
    /// Plays the dive so that it is at full stretch when the ball is at `meeting`.
    static void Start(HVQPlayer& p, const Anim& dive, const TBallPredict2& meeting);
    /// The ball is at his hands, as he looks `ahead`, or about to cross his line.
    static bool HasReached(const HVQPlayer& p, Vector3 ahead, Vector3 ball);
    /// Makes the recorded save once the ball has reached him.
    static void SaveIfDue(HVQPlayer& p);
};
}
