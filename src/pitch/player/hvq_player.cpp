/*
 * Runs one player's tick: the distances to ball and goal are measured, then the current assignment
 * acts on them, and its result is turned into movement, kept within speed and pitch, and handed to
 * the view. Assignments change through a queue, and whichever way a new one is chosen it begins in
 * StartAssign. Animations either merely show his gait or, through PlayAnim, take over his motion.
 * The places and marking checks here serve the behaviours, which call them from their own updates.
 */
#include "pitch/player/hvq_player.h"

#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"
#include "pitch/team/role_modifiers.h"

namespace HVQEngine
{
namespace
{
/// A loop that was entered in its stride runs one frame ahead of its time.
PitchView::Pose PoseOf(const AnimCtrl& control) { return {control.pCur, control.fPosNorm + (control.fPosNorm < 0)}; }
}

void HVQPlayer::Reset()
{
    // The assignment below wipes every field, the team pointer included, so the team is held in a
    // reference first and put back afterwards. Clearing the flags also lets SetAssign start at
    // once.
    HVQTeam& side = *team;
    *this = HVQPlayer(iTeam, iIDX);
    team = &side;
    fAttackDir = side.fAttackDir;
    iDir = iHeading = iFacing = iFacingDesired = side.iAttackDirFull;
    SetAssign(Assign::IDLE);
    StartAnim(AnimDB::FindAnimExact(AnimState::STAND, AnimDB::STAND_P0::ACTIVITY_IDLE, 0));
}

void HVQPlayer::SendOff()
{
    // This must come before the flag, since SetAssign ignores a man who has been sent off. Update
    // skips him too, so nothing there pulls him back inside the pitch.
    SetAssign(Assign::IDLE);
    vPos = vDest = vFormPos = {900, 0, 0};
    SetFlags(PLYR_SENTOFF);
}

void HVQPlayer::CacheValues()
{
    const Vector3 ball = Match::GetBallPosition();
    vToBall = OnGround(ball - vPos);
    // Positive means nearer the goal he attacks: with fAttackDir -1 and the ball at 10 less z than
    // he, it is 10.
    fBallZD = vToBall.z * fAttackDir;
    vBallPRelative = {RelativeX(ball), 0, RelativeZ(ball)};
    fBallDist = MagnitudeXZ(vToBall);
    iBallDir = RadToDir(std::atan2(vToBall.x, vToBall.z));
    vToGoal = OnGround(team->AttackingGoalPosition() - vPos);
    fGoalDist = MagnitudeXZ(vToGoal);
    fIntercept = Match::pCurMatch->GetBallInterceptTime3(*this);
    bCtrlRange = fBallDist < YARDS(0.5f);
    bGoalRange = fGoalDist < YARDS(18);
}

void HVQPlayer::Update()
{
    if (TestFlags(PLYR_SENTOFF))
        return;
    const Vector3 from = vPos;
    iNoTouchTimer -= iNoTouchTimer > 0;
    ++iAssTicks;
    // A false result means the assignment is over. The next one is initialised in this same tick,
    // but gets its first PLUpdate in the next, when iAssTicks is 1.
    if (!curAssign->PLUpdate(*this))
        StartAssign(assQ.NextAssign());
    UpdateMotion();

    // Whatever pulls at him, he can't run through the goal or the boards, or outrun himself.
    vPos = Pitch::ClearOfGoal(OnGround(vPos + vVel), IsKeeper());
    // The limit is measured from where the tick began, so it also covers a push out of the goal.
    // The pitch boundary comes last and has the final word.
    Constrain_PositionWithin(vPos, from, kTopSpeed, kTopSpeed);
    vPos = Pitch::Inside(vPos, 1 - Pitch::kSurround);
    iFacing = animCtrl.Update2(fInterval, iFacing) & DIRMASK;
}

void HVQPlayer::UpdateVisual() const
{
    PitchView::Figure& figure = Match::View().players[Figure()];
    figure.position = vPos * PitchView::feetToMeters;
    figure.heading = static_cast<float>(iFacing) * 180 / DIRHALF;
    figure.primary = PoseOf(animCtrl);
    figure.blend = Leaving();
    figure.fBlend = animCtrl.fBlendTime;
}

/// All runs put the same foot down at the same time. So one that becomes another goes on meanwhile, and his step has no
/// break in it.
PitchView::Pose HVQPlayer::Leaving() const
{
    const PitchView::Pose now = PoseOf(animCtrl);
    if (!_leaving.anim)
        return now;
    if (_leaving.anim->iState != AnimState::RUN || now.anim->iState != AnimState::RUN)
        return _leaving;
    // Both runs advance equally: left at 0.9 and entered at 0.2, with the new one now at 0.5,
    // gives 1.2, which wraps to 0.2. Using floor also wraps a negative sum.
    const float position = _leaving.position + now.position - _enteredAt;
    return {_leaving.anim, position - std::floor(position)};
}

/// A pose that has hardly begun to show is not the one to blend from.
void HVQPlayer::StartAnim(const Anim* pNew, bool fromItsStart)
{
    if (!pNew)
        return;
    const float weight = animCtrl.fBlendTime;
    const bool hasShown = weight < 0.5f;
    // This has to be taken before the controller moves on to the new animation. At a weight of 0.3
    // he blends from the current pose; at 0.7 the older pose still dominates, so it stays and its
    // weight is restored below.
    const PitchView::Pose leaving = hasShown ? PoseOf(animCtrl) : Leaving();
    animCtrl.StartAnim(*pNew, iFacing, vPos, fromItsStart);
    if (!hasShown)
        animCtrl.fBlendTime = weight;
    _leaving = leaving;
    _enteredAt = PoseOf(animCtrl).position;
}

void HVQPlayer::PlayAnim(const Anim* anim, float rate, int turn)
{
    if (!anim)
        return;
    fInterval = rate;
    StartAnim(anim, true);
    animCtrl.iFacingAtStart += turn;
    animCtrl.iRotAdjust = turn;
    animCtrl.vAnimVel2 = animCtrl.NextStep(rate);
    // Whatever the first step of the animation doesn't supply is kept as stride, so his speed
    // doesn't jump when it takes over.
    vStride = OnGround(vVel) - Vector3(animCtrl.vAnimVel2.x, 0, animCtrl.vAnimVel2.y);
    vTendApply = {};
    SetFlags(PLYR_ANIMLOCKED);
}

Vector3 HVQPlayer::CarriedIn(int ticks) const
{
    // Sums a fading series whose first tick counts in full: two ticks give 1 + 0.82 = 1.82 times
    // vStride.
    const float left = std::pow(kStrideFades, static_cast<float>(ticks));
    return vStride * ((1 - left) / (1 - kStrideFades));
}

void HVQPlayer::StartAssign(Assign id)
{
    // He gives up his run only if the team still has him down for it, so that he can't cancel
    // another man's.
    if (iRunSlot != eAttRun::NONE && team->GetRunPlayer(iRunSlot) == iIDX)
    {
        team->SetRunPlayer(iRunSlot, 0);
        iRunSlot = eAttRun::NONE;
    }
    if (TestFlags(PLYR_SENTOFF))
        return;
    iAssTicks = 0;
    iAssignPrev = std::exchange(iAssign, id);
    curAssign = Assignments::pTable[static_cast<int>(id)];
    // Comes last, so that the behaviour finds its tick count at zero and both the new and the
    // previous assignment in place.
    curAssign->PLInit(*this);
}

void HVQPlayer::SetAssign(Assign id)
{
    if (TestFlags(PLYR_SENTOFF))
        return;
    if (TestFlags(PLYR_LOCKED))
        return assQ.SetNextAssign(id);
    assQ.SetCurAssign(id);
    StartAssign(id);
}

void HVQPlayer::InsertAssign(Assign id)
{
    // Asking again for what he is already doing changes nothing, whereas SetAssign would start it
    // afresh.
    if (id == iAssign || TestFlags(PLYR_SENTOFF))
        return;
    if (TestFlags(PLYR_LOCKED))
        return assQ.InsertAssignNext(id);
    assQ.InsertAssign(id);
    StartAssign(id);
}

/// The record overrules his own ideas: its next man goes where the ball will come.
void HVQPlayer::PickSubBehaviour()
{
    AttSubTask task = TRoleFuncs::Of(*pFP).AttSubRolePicker(*this);
    if (const PossessionPhase* next = Director::GetNext(); next && IsTarget())
        task = next->TestActionFlags(EEventFlags::Shoot) ? PLYATT_SHOOTER : PLYATT_TARGET;
    iAssData1 = static_cast<int>(task);
    StartSubBehaviour();
}

void HVQPlayer::StartSubBehaviour()
{
    // Cleared before pInit, so that a sub-behaviour which wants to strafe can set it again.
    ClearFlags(PLYR_ALLOW_STRAFE);
    Attack::subBehaviours[iAssData1].pInit(*this);
}

/// Only the quickest of a side goes for the ball, and not when a team-mate has it or is nearer.
bool HVQPlayer::ShouldIntercept()
{
    if (Match::GetState() == EMatchState::DebugView || iInterceptOrder != 0 || iNoTouchTimer > 0)
        return false;
    if (HasPossession() && (Match::IsBallUnderControl() || iBallOrder != 0))
        return false;
    // Goes past the queue, so when the interception ends Update carries on with whatever the queue
    // gives next.
    StartAssign(Assign::INTERCEPT_DEF);
    return true;
}

/// He picks up his man when that doesn't take him far from his place; a defender only within 28 yards of goal.
bool HVQPlayer::ShouldMark()
{
    HVQPlayer& man = HisMan();
    const Vector3 detour = team->GetMarkingPos(iMarking) - vFormPos;
    const bool isLastAgainstFirst = man.iAttackOrder == 10 && iAttackOrder == 1;
    if (std::abs(detour.x) > YARDS(6) || (MagnitudeXZSqr(detour) > YARDSSQR(12) && !isLastAgainstFirst))
        return false;
    const bool isDefender = pFP->role == FormPlayer::EROLE::DEF;
    const float manOut = Pitch::GetTop() - man.vPos.z * man.fAttackDir;
    if (isDefender && manOut > YARDS(28))
        return false;
    // For a man of attack order 3 the urge is 138 inside 22 yards, above any draw a defender can
    // make, and 108 further out, where he sometimes declines.
    const int urge = 12 + (manOut < YARDS(22) ? 120 : 90) + 2 * man.iAttackOrder;
    if (Rand_GetRange(kPlayStream, isDefender ? 121 : 80) >= urge)
        return false;
    man.pMarkedBy = this;
    return true;
}

void HVQPlayer::ModifyAttackPosition()
{
    // Starts from the unbent place each time, or the role's changes would pile up from call to
    // call.
    vFormPos = vFormPosBase;
    TRoleFuncs::Of(*pFP).AttFormationModifier(*this);
    if (TestFlags(PLYR_REBOUNDS))
        vFormPos.z = team->opposing->Form_GetTeamBackLineFormPosZ();
    vFormPos = Pitch::Inside(vFormPos, YARDS(1));
}

void HVQPlayer::ModifyDefendPosition()
{
    vFormPos = vFormPosBase;
    TRoleFuncs::Of(*pFP).DefFormationModifier(*this);
}

void HVQPlayer::FindAttackingPlace(int zone)
{
    vFormPosBase = team->GetAttackPosition(iPosIDX, zone);
    ModifyAttackPosition();
    fFormDistZ = (vFormPos.z - vPos.z) * fAttackDir;
    fFormDist = glm::distance(vFormPos, vPos);
}

void HVQPlayer::FindDefendingPlace(int zone)
{
    vFormPosBase = team->GetDefendPosition(iPosIDX, zone);
    ModifyDefendPosition();
    fFormDist = glm::distance(vFormPos, vPos);
}

bool HVQPlayer::PlayerUtils_OffsideByDist(float& z, float fDist) const
{
    // Level with the ball or behind it he can't be offside. Attacking upwards with the line at 100
    // and fDist 1.5, a z of 102 beyond the ball becomes 100, while 101 is left alone.
    const float line = team->opposing->OffsideLine();
    if (fAttackDir * (z - Match::GetBallPosition().z) < 0 || fAttackDir * (z - line) <= fDist)
        return false;
    z = line;
    return true;
}

bool HVQPlayer::IsMarked() const
{
    // The pointer outlasts the marking, so the marker must still be at it, and with this man.
    return pMarkedBy && pMarkedBy->iAssign == Assign::MARKING && &pMarkedBy->HisMan() == this;
}

bool HVQPlayer::FavouriteForBall(float fBias) const
{
    return fIntercept - fBias < team->opposing->GetPlayerNearestFromInterceptOrder(0).fIntercept;
}

bool HVQPlayer::LooksRound() const
{
    // As 11 and 30 share no factor, the twenty-two figures all fall on different ticks of the
    // thirty. A new assignment looks at once.
    constexpr int kEvery = 30, kOutOfStep = 11;
    return iAssTicks <= 1 || (Match::pCurMatch->iTotalTicks + kOutOfStep * Figure()) % kEvery == 0;
}

bool HVQPlayer::HasPossession() const { return Match::GetPossessionTeamIndex() == iTeam; }
bool HVQPlayer::IsTarget() const { return Director::GetCurrent() && Director::GetCurrent()->targetPlayerIndex == iIDX; }
HVQPlayer& HVQPlayer::HisMan() const { return *team->opposing->Outfield()[iMarking]; }
}
