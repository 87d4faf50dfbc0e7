// Attackers without the ball: they keep their shape, run into the box, the channels and space, and the one whom the
// record names goes to where the ball will come.
#include "pitch/ball/ball_player.h"
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
/// Ticks until he thinks again, and what he does until then.
int& Timer(HVQPlayer& p) { return p.iAssData0; }
AttSubTask Task(const HVQPlayer& p) { return static_cast<AttSubTask>(p.iAssData1); }

void GoTo(HVQPlayer& p, Vector3 place, int ticks)
{
    p.vDest = Pitch::Inside(place, YARDS(1));
    Timer(p) = ticks;
    p.SetFlags(PLYR_ALLOW_STRAFE);
}

void MakeRun(HVQPlayer& p, eAttRun run, Vector3 place)
{
    p.vDest = Pitch::Inside(place, YARDS(1));
    Timer(p) = 300;
    p.iRunSlot = run;
    p.team->SetRunPlayer(run, p.iIDX);
}

bool CanGetThereIn(const HVQPlayer& p, int ticks)
{
    return p.ApproxDistInTime(ticks, kRunningSpeed) > glm::distance(p.vPos, p.vDest);
}

/// One of the three nearest, in front of the man on the ball, stays within ten yards of him.
void KeepNearBall(HVQPlayer& p, int angle)
{
    const HVQPlayer* carrier = Match::GetLastPlayerTouched();
    if (p.iBallOrder <= 2 && carrier && AbsAngleDiff(carrier->iFacing + DIRHALF, p.iBallDir) < angle)
        Constrain_PositionWithin(p.vFormPos, Match::GetBallPosition(), YARDS(10), YARDS(10));
    if (p.LooksRound() && DistanceToXZ(p.vFormPos, p.vDest) > YARDS(1))
        p.vDest = p.vFormPos;
}

void PA_FormRnd_Begin(HVQPlayer& p) { GoTo(p, p.vFormPos, 150); }
void PA_Form_Begin(HVQPlayer& p)
{
    GoTo(p, p.IsTarget() ? Director::BallAction(*Director::GetCurrent()) : p.vFormPos, 150);
}

void PA_FormRnd(HVQPlayer& p)
{
    KeepNearBall(p, DIR8TH);
    Attack::PA_Support(p);
}

void PA_Form(HVQPlayer& p)
{
    KeepNearBall(p, DIRQTR - DIR16TH * p.iBallOrder);
    if (p.IsTarget())
        if (const PossessionPhase* touch =
                Director::IsPlaying(EEventFlags::Cross) ? Director::GetNext() : Director::GetCurrent())
            p.vDest = Director::BallAction(*touch);
    p.wantsPass = p.IsTarget() && CanGetThereIn(p, 80);
    Attack::PA_Support(p);
}

/// Eight yards on from his place, where there is least in his way; on the goal line, back out again.
void PA_Fwd_Begin(HVQPlayer& p)
{
    const bool isOnGoalLine = p.vPos.z * p.fAttackDir > Pitch::GetTop() - YARDS(6);
    const int preferred = isOnGoalLine ? p.team->opposing->iAttackDir8 : p.team->iAttackDir8;
    GoTo(p, p.vFormPos + DirToVec(p.pThreatTable.GetLowest(preferred, preferred, 3) * DIR8TH, YARDS(8)), 380);
}

void PA_Shooter_Begin(HVQPlayer& p) { GoTo(p, Director::BallAction(*Director::GetCurrent()), 250); }

void PA_Shooter(HVQPlayer& p)
{
    const int towardsPlace = p.Dir2Pos(Director::BallAction(*Director::GetCurrent()));
    p.playerPassTarget = p.vPos + DirToVec(towardsPlace, p.ApproxDistInTime(47, kRunningSpeed));
    p.wantsPass = CanGetThereIn(p, Director::IsPlaying(EEventFlags::Cross) ? 60 : 120);
}

void PA_Space_Begin(HVQPlayer& p)
{
    ZoneSys::List spaces;
    if (p.pLocalZone)
        Match::pCurMatch->pZoneSys.Zones_GetEmptyAdjacent(spaces, *p.pLocalZone, 1 - p.iTeam);
    const int best = ZoneSys::Zones_GetClosestToDir(spaces, p.vPos, p.team->iAttackDirFull);
    best < 0 ? GoTo(p, p.vDest, 1) : GoTo(p, spaces[best]->vCenter, 300);
}

void PA_RunPenSpot_Begin(HVQPlayer& p)
{
    MakeRun(p, eAttRun::PENSPOT, Pitch::PenaltySpot(p.fAttackDir));
    p.SetFlags(PLYR_ALLOW_STRAFE);
}

/// Into the gap outside a centre-back, and in behind him unless the ball is there already.
void RunChannel(HVQPlayer& p, eAttRun run, int centreBack, float outside)
{
    const HVQPlayer& defender = p.team->opposing->AtPosition(centreBack);
    Vector3 gap(defender.vFormPos.x + outside * p.fAttackDir, 0, p.vDest.z);
    if (p.fBallZD > 0)
        gap.z = Match::GetBallPosition().z;
    else if ((defender.vPos.z - p.vPos.z) * p.fAttackDir > 0)
        gap.z = defender.vPos.z + YARDS(4) * p.fAttackDir;
    MakeRun(p, run, gap);
}
void PA_AttOffCBLeft_Begin(HVQPlayer& p)
{
    RunChannel(p, eAttRun::CBLBGAP, p.team->opposing->GetCenterBackLeft(), YARDS(5));
}
void PA_AttOffCBRight_Begin(HVQPlayer& p)
{
    RunChannel(p, eAttRun::CBRBGAP, p.team->opposing->GetCenterBackRight(), YARDS(-5));
}

Vector3 OnWing(const HVQPlayer& p, float x)
{
    return {x, 0, p.team->Form_GetTeamBackLineFormPosZ() + YARDS(4) * p.fAttackDir};
}
void PA_Init_WideL(HVQPlayer& p) { MakeRun(p, eAttRun::WIDEL, OnWing(p, YARDS(-33))); }
void PA_Init_WideR(HVQPlayer& p) { MakeRun(p, eAttRun::WIDER, OnWing(p, YARDS(33))); }

Vector3 AtPost(const HVQPlayer& p, bool isRight)
{
    return {isRight ? Pitch::kPost : -Pitch::kPost, 0, p.fAttackDir * (Pitch::GetTop() - YARDS(6))};
}
void PA_Init_NearPost(HVQPlayer& p) { MakeRun(p, eAttRun::NEARP, AtPost(p, Match::GetBallPosition().x > 0)); }
void PA_Init_FarPost(HVQPlayer& p) { MakeRun(p, eAttRun::FARP, AtPost(p, Match::GetBallPosition().x < 0)); }

void PA_Init_OffPlayer(HVQPlayer& p)
{
    const HVQPlayer* carrier = Match::GetLastPlayerTouched();
    MakeRun(p, eAttRun::OFFPLAYER, carrier ? carrier->vPos + Vector3(YARDS(7), 0, YARDS(10) * p.fAttackDir) : p.vDest);
}

/// Twice a second he looks again where the run leads. Once there he waits two seconds at most.
void PA_Run(HVQPlayer& p)
{
    if (const int left = Timer(p); p.iAssTicks % 32 == 31)
    {
        p.StartSubBehaviour();
        Timer(p) = left;
    }
    if (p.fDestDist < YARDS(1) && Timer(p) > 120)
        Timer(p) = 120;
    else if (Timer(p) == 1)
        p.team->SetRunPlayer(std::exchange(p.iRunSlot, eAttRun::NONE), 0);
}

void CarryOn(HVQPlayer&) {}
}

const std::array<SubBehaviourFuncs, static_cast<int>(PLYATT_NUM)> Attack::subBehaviours = {{
    {PA_Form_Begin, PA_Form},         // PLYATT_FORM
    {PA_FormRnd_Begin, PA_FormRnd},   // PLYATT_FORMRND
    {PA_Fwd_Begin, CarryOn},          // PLYATT_FWD
    {PA_Form_Begin, PA_Form},         // PLYATT_TARGET
    {PA_Shooter_Begin, PA_Shooter},   // PLYATT_SHOOTER
    {PA_FormRnd_Begin, PA_Run},       // PLYATT_RUN
    {PA_Space_Begin, CarryOn},        // PLYATT_SPACE
    {PA_RunPenSpot_Begin, PA_Run},    // PLYATT_RUN_PENSPOT
    {PA_AttOffCBLeft_Begin, PA_Run},  // PLYATT_RUN_CBLBGAP
    {PA_AttOffCBRight_Begin, PA_Run}, // PLYATT_RUN_CBRBGAP
    {PA_Init_WideL, PA_Run},          // PLYATT_RUN_WIDEL
    {PA_Init_WideR, PA_Run},          // PLYATT_RUN_WIDER
    {PA_Init_NearPost, PA_Run},       // PLYATT_RUN_NEARP
    {PA_Init_FarPost, PA_Run},        // PLYATT_RUN_FARP
    {PA_Init_OffPlayer, PA_Run},      // PLYATT_RUN_OFFPLAYER
}};

void Attack::PLInit(HVQPlayer& p) const
{
    p.FindAttackingPlace(Match::GetBall().iZone);
    p.iAssData0 = p.iAssData1 = p.iAssData2 = p.iAssData3 = 0;
}

bool Attack::PLUpdate(HVQPlayer& p) const
{
    if (p.IsTarget() && Match::GetBall().iTicksSinceTouch <= 1)
        Timer(p) = 0;
    p.FindAttackingPlace(p.team->FollowedZone());
    p.StrafeIf(p.IsNearlyThere(6) && p.TestFlags(PLYR_ALLOW_STRAFE), p.iFacingDesired);

    Timer(p) -= Timer(p) > 0;
    if (Timer(p) == 0)
        p.PickSubBehaviour();
    else if (p.fDestDist < 0.5f && Task(p) > PLYATT_FORM && Task(p) <= PLYATT_SPACE)
    {
        p.iAssData1 = static_cast<int>(PLYATT_FORM);
        PA_Form_Begin(p);
    }
    subBehaviours[p.iAssData1].pUpdate(p);
    PA_CheckOffside(p);

    p.RunToPos(p.vDest, EStopMode::Decelerate, true);
    if (p.fDestDist < YARDS(1))
        p.iFacingDesired = p.iBallDir;
    if (Match::IsBallUnderControl() && !p.HasPossession())
        p.SetAssign(Assign::DEFEND);
    return true;
}

/// The man who is to get the pass steps five yards out of the shadow of an opponent who stands in its line.
void Attack::PA_Support(HVQPlayer& p)
{
    const HVQPlayer *carrier = Match::GetLastPlayerTouched(), *blocker = p.pThreatTable.dirNearest[DirTo8(p.iBallDir)];
    if (Match::GetState() != EMatchState::PLAY || !Match::IsBallUnderControl() || p.fDestDist >= YARDS(8) ||
        !p.IsTarget() || !Director::IsPlaying(EEventFlags::Pass) ||
        (carrier && carrier->pBallActionCallback == BallPlayer::PassAction))
        return;
    if (!blocker || blocker->fBallDist >= p.fBallDist || AbsAngleDiff(blocker->iBallDir, p.iBallDir) >= 4800)
        return;
    const int aside = AngleDiff(p.Dir2Pos(blocker->vPos), p.iBallDir) < 0 ? 11200 : -11200;
    p.vDest = p.vPos + DirToVec(p.iBallDir + aside, YARDS(5));
    p.fDestDist = 3000;
    p.iAssData1 = static_cast<int>(PLYATT_FORM);
    Timer(p) = 60;
}

/// Until the ball is on its way nobody runs beyond the last man.
bool Attack::PA_CheckOffside(HVQPlayer& p)
{
    float line = p.vDest.z;
    if (!p.PlayerUtils_Offside(line))
        return false;
    p.vDest.z = line;
    return true;
}
}
