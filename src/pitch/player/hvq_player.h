#pragma once
// One of the twenty-two: what he is told to do, how he runs, and how he meets the ball.

#include "pitch/animation/anim_ctrl.h"
#include "pitch/pitch_view.h"
#include "pitch/player/assignments.h"
#include "pitch/team/threat_table.h"
#include "pitch/team/zone_sys.h"

namespace HVQEngine
{
class HVQTeam;
struct FormPlayer;

/// Everybody is rated 70: the record has already decided who is better.
struct PlayerData
{
    enum class EAbility {
        Speed = 0,
        Agility = 1,
        Reactions = 2,
        Control = 3,
        Passing = 4,
        Shooting = 5,
        Crossing = 6,
        Stamina = 7,
        Keeper = 8,
        Num = 9,
    };

    std::array<int, static_cast<int>(EAbility::Num)> iRatings = {70, 70, 70, 70, 70, 70, 70, 70, 70};

    int GetAbility(EAbility ability) const { return iRatings[static_cast<int>(ability)]; }
    float GetAbilityFloat(EAbility ability) const { return static_cast<float>(GetAbility(ability)) * 0.01f; }
};
using Ability = PlayerData::EAbility;

constexpr int PLYR_LOCKED = 2;   // new assignments wait until this one is done
constexpr int PLYR_NOMARK = 256; // he stands in the wall
constexpr int PLYR_FORMATION_REACHED = 1024;
constexpr int PLYR_ALLOW_STRAFE = 2048;
constexpr int PLYR_SENTOFF = 4096;
constexpr int PLYR_ANIMLOCKED = 8192; // an animation moves him
constexpr int PLYR_REBOUNDS = 16384;  // the rebound will fall to him
constexpr int PLYR_FKTARGET = 32768;  // the free kick will be crossed to him

enum class EMotionMode { Normal = 0, Strafe = 1, Sliding = 2, Animated = 3 };
enum class EStopMode { Decelerate = 0, PassThrough = 1, Exact = 2 };
enum class ECROSSRESULT { NOANIM = 0, RANGE = 1, READY = 2 };

/// What happens to the ball in the frame in which an animation meets it.
using BallAction = void (*)(HVQPlayer&);

/// In the units of `fSpeed`; estimates take it for a man who runs hard.
constexpr float kRunningSpeed = 2;

class HVQPlayer
{
public:
    /// Feet a tick for each unit of `fSpeed`.
    static constexpr float fSpdScale = 0.2244f, fSpdScaleRcp = 4.456328f;
    static constexpr float kStandingSpeed = 0.2f;
    /// The share of his own stride that is left after each tick of an animation.
    static constexpr float kStrideFades = 0.82f;
    /// In feet a tick: a straight sprint. No lunge or slide is faster.
    static constexpr float kTopSpeed = 2.32f * fSpdScale;

    HVQTeam* team = nullptr;
    int iTeam = 0;
    int iIDX = 0;    // his slot in the line-up, by which the record knows him
    int iPosIDX = 0; // his slot in the formation
    int iPreferredFoot = AnimDB::KICK_P2::FOOT_LEFT;
    const FormPlayer* pFP = nullptr;
    PlayerData pDat;
    AnimCtrl animCtrl;
    ThreatTable pThreatTable;
    const ZoneSys::Zone* pLocalZone = nullptr;
    int iPlyrFlags = 0;

    AssignmentQueue assQ;
    const BehaviourFuncs* curAssign = nullptr;
    Assign iAssign = Assign::IDLE, iAssignPrev = Assign::IDLE;
    int iAssTicks = 0;
    int iAssData0 = 0, iAssData1 = 0, iAssData2 = 0, iAssData3 = 0; // each behaviour says what it keeps here
    eAttRun iRunSlot = eAttRun::NONE;
    HVQPlayer* pMarkedBy = nullptr; // who has last picked him up
    int iMarking = 0;               // his man among the other side's outfield players
    int iReactionTime = 0;
    bool wantsPass = false;
    Vector3 playerPassTarget{};
    BallAction pBallActionCallback = nullptr;
    int iPass = 0;

    Vector3 vPos{}, vVel{};
    float fSpeed = 0;
    int iDir = 0; // where he wants to go
    bool bAccel = false;
    int iHeading = 0, iFacing = 0, iFacingDesired = 0; // where he goes, looks, and wants to look
    float fCosH = 1, fSinH = 0;
    EMotionMode iMotionType = EMotionMode::Normal;
    Vector3 vDest{};
    float fDestDist = 0;
    Vector3 vFormPosBase{}, vFormPos{}; // his place in the formation, before and after his role has bent it
    float fFormDist = 0, fFormDistZ = 0;
    float fAttackDir = 1;
    float fInterval = 1; // how fast his animation plays

    // Measured at the start of each tick.
    Vector3 vToBall{}, vBallPRelative{}, vToGoal{};
    float fBallZD = 0; // how far up the pitch from him the ball is
    float fBallDist = 0, fGoalDist = 0, fIntercept = 0;
    int iBallDir = 0;
    bool bCtrlRange = false, bGoalRange = false;
    int iBallOrder = 0, iAttackOrder = 0, iInterceptOrder = 0;
    int iNoTouchTimer = 0;

    // While an animation takes him to the ball: where it meets it, by how much it would miss, and this tick's remedy.
    Vector3 vActionOffset{}, vTend{}, vTendApply{};
    /// What is left of the speed that he came with, beyond the animation's own.
    Vector3 vStride{};

    // player/hvq_player.cpp
    explicit HVQPlayer(int side = 0, int slot = 0) : iTeam(side), iIDX(slot), iPosIDX(slot) {}
    void Reset();
    void SendOff();
    void CacheValues();
    void Update();
    void UpdateVisual() const;
    /// None starts nothing.
    void StartAnim(const Anim* pNew, bool fromItsStart = false);
    /// The animation takes him over until it ends. It starts turned by `turn`, and his body follows.
    void PlayAnim(const Anim* anim, float rate = 1, int turn = 0);
    /// How far the speed that he came with will take him in so many ticks of an animation that has just started.
    Vector3 CarriedIn(int ticks) const;

    void StartAssign(Assign id);
    void SetAssign(Assign id);
    void InsertAssign(Assign id);
    void PickSubBehaviour();
    void StartSubBehaviour();
    bool ShouldIntercept();
    bool ShouldMark();
    void ModifyAttackPosition();
    void ModifyDefendPosition();
    /// Works out his place, and his distance from it, for the ball in this zone.
    void FindAttackingPlace(int zone);
    void FindDefendingPlace(int zone);
    /// When `z` is offside it becomes the depth of the offside line.
    bool PlayerUtils_OffsideByDist(float& z, float fDist) const;
    bool PlayerUtils_Offside(float& z) const { return PlayerUtils_OffsideByDist(z, YARDS(0.5f)); }
    /// Somebody still marks him.
    bool IsMarked() const;
    bool FavouriteForBall(float fBias) const;
    bool HasPossession() const;
    /// Everybody looks round for his place twice a second, but not all at once.
    bool LooksRound() const;
    /// The touch that is being played sends the ball to him.
    bool IsTarget() const;
    HVQPlayer& HisMan() const;

    void SetFlags(int bits) { iPlyrFlags |= bits; }
    void ClearFlags(int bits) { iPlyrFlags &= ~bits; }
    bool TestFlags(int bits) const { return (iPlyrFlags & bits) == bits; }
    bool IsKeeper() const { return iIDX == 0; }
    int Figure() const { return iTeam * kPlayersPerTeam + iIDX; }
    float InSpaceX(Vector3 v) const { return v.x * fCosH - v.z * fSinH; }
    float RelativeX(Vector3 p) const { return InSpaceX(p - vPos); }
    float RelativeZ(Vector3 p) const { return (p.z - vPos.z) * fCosH + (p.x - vPos.x) * fSinH; }
    int Dir2Pos(Vector3 p) const { return GetDirTo(vPos, p); }
    int Player_RelativeDir(Vector3 p) const { return DirTo8(Dir2Pos(p) - iHeading); }

    // player/motion.cpp
    void SetDest(Vector3 v);
    void RunToPos(Vector3 v, EStopMode eStop, bool bAvoidBall = false);
    void RunDirectional(Vector3 v);
    /// He goes on at a walk.
    void Stroll();
    /// Side-steps with his eyes in one direction while the condition holds, else runs.
    void StrafeIf(bool condition, int facing);
    /// Whether he has so few yards to go that he can side-step. Once he does he goes on, if it gets a little further.
    bool IsNearlyThere(float yards) const
    {
        return fDestDist < YARDS(iMotionType == EMotionMode::Strafe ? 1.4f * yards : yards);
    }
    /// He has been on his way for a while.
    void SetOff(int direction, int facing, float speed);
    /// In an animation he makes up for his miss little by little: more in the middle of his way than at either end.
    void DrawToBall();
    void UpdateMotion();
    float ApproxDistInTime(int iTicks, float fMaxSpeedRate) const;
    Vector3 ApproxPositionInTime(int iTicks, float fMaxSpeedRate) const;
    int TicksForDist(float fDist) const;
    float PLM_GetStoppingDistance(float fDeccel) const;

    // Each Eval starts an animation that will meet the ball, if there is one: player/interaction.cpp
    static const Anim* FindTackleAnim(int iDir, int State);
    static const Anim* FindPassAnim(int iP0, int iRelDir, float fDist);
    static const Anim* FindCrossAnim(int iP0, int iRelDir);
    const Anim* FindVolleyAnim() const;
    static const Anim* FindHeaderAnim();
    const Anim* FindShootAnim(int relDir, float toBallX) const;
    static const Anim* FindGKDiveAnimaction(Vector3 target, int maxTime);
    static const Anim* FindGKBlockAnimaction(Vector3 target);
    const Anim* FindGKCatchAnim() const;
    bool CanInteract(const Anim& pAnim, float fProposedInterval, float fmaxTend, int rotAdjust);
    bool CanInteract2(const Anim& pAnim, float fProposedInterval, int rotAdjust);
    bool PossibleBallAction() const;
    bool EvalPass();
    ECROSSRESULT EvalCross();
    bool EvalShoot(BallAction actionCallback) { return EvalKick(VecToDir(vToGoal), actionCallback); }
    bool EvalKick(int direction, BallAction actionCallback);
    bool EvalHeader(BallAction actionCallback);
    bool EvalControl();
    bool EvalChestControl(int timeToChestHeight);
    bool EvalDribble();
    bool EvalControl2();

private:
    PitchView::Pose _leaving; // what the new animation blends from
    float _enteredAt = 0;     // how far through it the new one began

    PitchView::Pose Leaving() const;

    void PLM_Run();
    void PLM_Strafe();
    void PLM_Animated();
    int SectorOf(int direction) const;
    int GaitAhead() const;
    void StepOut(int direction);
    void StandAs(int activity);
    int PLM_GetTurnRate() const;
    void SetNewVelocity();
    float Acceleration(float speed) const;
    void Arrive(Vector3 v, float distance, EStopMode eStop);

    bool CanReach(const Anim& anim, float rate, int rotAdjust);
    bool WouldFitBetterLater(const Anim& anim, float rate) const;
    void StartInteraction(const Anim& anim, float rate, int rotAdjust);
    bool TryInteraction(const Anim* anim, float rate, int rotAdjust, BallAction action);
    int TurnToDribble(const Anim& anim) const;
    bool TryChestControl(float rate, int ticksAway);
    bool TryDribbleTouch(bool fromRun, int direction, float rate);
};
}
