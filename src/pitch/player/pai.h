#pragma once
// The mind of the man on the ball. The record says what he does next; this decides where he dribbles meanwhile, and
// when the moment has come.

#include "pitch/team/threat_table.h"

namespace HVQEngine
{
class HVQTeam;
struct PossessionPhase;

class PAI
{
public:
    enum class EBehaviour {
        Protect = 0,
        Advance = 1,
        Assist = 2,
        Shoot = 3,
        Cross = 4,
        LongBall = 5,
        GetTackled = 6,
        Default = 7,
        Debug = 8,
        NUM = 9
    };
    enum class EAttemptAction { None = 0, Pass = 1, Cross = 2, Shot = 4, Clearance = 8 };
    enum class PASSTYPES { NONE = 0, TO_FEET = 1, IN_FRONT = 2, LEAD_FWD = 4, THROUGHBALL = 8, CROSS = 16 };
    static constexpr int AI_PF_DIRGOOD = 512, AI_PF_DIROK = 1024, AI_PF_RISKHIGH = 524288;
    /// His pace while he looks for a pass.
    static constexpr float runspeed = 1.1f;

    struct TDribble
    {
        bool bMove = false; // else he stops the ball
        int phase = 0;
        int iPreferredDir = 0, iDribDir = 0; // where he would go, and where he goes to avoid opponents
        int iDribbleAvoidMin = 0;            // how wide a berth he gives them
        float fDribbleMaxSpeed = 0;
    };
    struct TPass
    {
        HVQPlayer* pPassTarget = nullptr;
        Vector3 vPassTarget{};
        int iPassDir = 0;
        float fPassDist = 0;
        int iPreferredDir = 0, iPassGoodRange = D4096ToDir(1200);
    };

    HVQTeam* pTeam = nullptr;
    HVQPlayer* pPlayer = nullptr;
    EBehaviour eCurBehaviour = EBehaviour::Default;
    int iTicks = 0, iTimeToPick = 0;
    int iTicksOnBall = 0; // the longer he has had it, the less he waits for
    int iPressure = 0;
    int iGoalDir = 0, iAttackDirFull = 0;
    bool leftPostClear = false, rightPostClear = false;
    TDribble tDribble;
    int eAttemptAction = 0; // bits of EAttemptAction
    TPass tPass;
    PASSTYPES iPassType = PASSTYPES::NONE;
    ThreatTable tThreatDribble;

    // player/dribbling.cpp
    void BeginAI(HVQPlayer& player);
    void Update();
    bool CheckAttempt(EAttemptAction act) const { return (eAttemptAction & static_cast<int>(act)) != 0; }
    void Attempt(EAttemptAction act) { eAttemptAction |= static_cast<int>(act); }
    void SetBehaviour(EBehaviour eID);
    void Dribble();
    int PAI_Dribble_AvoidNearestDir(int iPreferred, int iEvadeFactor) const;
    void PAI_EvaluatePressure();
    /// Nobody is before him for a while, and it isn't time yet to play the ball.
    bool HasClearRun() const;
    static bool EvalPlayerPressure(const HVQPlayer& player, const HVQPlayer* pOpponent, float fMinRange);

    // player/passing.cpp
    void ProcessPassing();
    void DecidePassTypes(HVQPlayer& pTo);
    bool AssessPass(HVQPlayer& pTo);
    int PAI_GetAngleFlags() const;
    bool PAI_PassLong(float fPassDist) const;
    bool PAI_PassPossible(float fPassDist) const { return fPassDist >= YARDS(4) && !PAI_PassLong(fPassDist); }
    int PAI_GetPassBlockers() const;
    int PAI_GetBlockingPlayers(Vector3 pDir, float fPassDist, Vector3 bp) const;
    int PAI_PlayerTestBlocking(const HVQPlayer& pOppTest, Vector3 bp, Vector3 pDir, float fPassDist) const;

private:
    void AimAt(HVQPlayer& pTo);
    void PAIB_Assist(const PossessionPhase& touch);
    void PAIB_Shoot(const PossessionPhase& touch);
    void PAIB_Cross(const PossessionPhase& touch);
    void PAIB_LongBall(const PossessionPhase& touch);
    void PAIB_Default();
    void CrossWhenReady(const PossessionPhase& touch);
    int ApproachTo(const PossessionPhase& touch);
};

struct PAIBehaviourPickDirected
{
    static PAI::EBehaviour PickBehaviour();
};

struct PAIShoot
{
    /// In player/shooting.cpp.
    static void PAI_CheckShooting(PAI& ai);
};
}
