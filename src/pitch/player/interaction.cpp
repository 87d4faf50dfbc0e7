// A player touches the ball only through an animation. These choose one, check that its foot, head or hands will be
// where the ball will be, and start it; what is left of the error is walked off on the way.
#include "pitch/ball/ball_player.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
using DB = AnimDB;

/// A foot's contact comes about so many ticks after the animation starts.
constexpr int kLookAhead = 18;
/// How far above or below its contact point an animation may meet the ball.
constexpr float kHeightTolerance = 0.8f;

/// When he or the ball is hardly moving he can also step across to it, or he might stand beside it for ever.
float SideStep(float speed) { return 2.5f * (Match::GetBallPhys().fSpeedXZ < 0.02f ? 1 : std::max(1 - speed, 0.0f)); }

int TicksToContact(const Anim& anim, float rate) { return Truncate(anim.TicksToContact() / rate); }

DB::List Matching(std::uint32_t mask, AnimState state, int p0, int p1, int p2, int p3 = 0)
{
    DB::List found;
    DB::FindAnimMatches(found, mask, state, p0, p1, p2, p3);
    return found;
}

/// The dive whose hands come nearest to a point, seen from the keeper.
const Anim* NearestTo(Vector3 target, const DB::List& dives)
{
    const auto miss = [&](const Anim* dive) { return glm::distance(dive->ActionPointInFeet(), target); };
    return dives.empty() ? nullptr : std::ranges::min(dives, {}, miss);
}

/// There are kicks and touches for straight on, either side and behind; the rest of the angle is turned on the way.
int Quadrant(int sector) { return sector % 2 == 0 ? sector : sector == 3 || sector == 5 ? 4 : 0; }
}

const Anim* HVQPlayer::FindTackleAnim(int iDir, int State) { return DB::FindAnimExact(AnimState::TACKLE, iDir, State); }
const Anim* HVQPlayer::FindVolleyAnim() const
{
    return DB::FindAnimExact(AnimState::KICK, DB::FROM_RUN, DB::KICK_P1::TYPE_VOLLEY, iPreferredFoot);
}
const Anim* HVQPlayer::FindHeaderAnim() { return DB::FindAnimExact(AnimState::HEADER, 0, 0); }

const Anim* HVQPlayer::FindPassAnim(int iP0, int iRelDir, float fDist)
{
    using Type = DB::PASS_P1;
    const int type = fDist > YARDS(16) ? Type::TYPE_LONG : fDist >= YARDS(10) ? Type::TYPE_MEDIUM : Type::TYPE_SHORT;
    for (std::uint32_t mask : {DB::kP0 | DB::kP1 | DB::kP3, DB::kP1 | DB::kP3, DB::kP3})
        if (const Anim* pass = DB::FindFirst(mask, AnimState::PASS, iP0, type, 0, iRelDir))
            return pass;
    return DB::FindAnimExact(AnimState::PASS, 0, 0, 0, 0);
}

const Anim* HVQPlayer::FindCrossAnim(int iP0, int iRelDir)
{
    if (const Anim* kick = DB::FindFirst(DB::kP0 | DB::kP3, AnimState::KICK, iP0, 0, 0, iRelDir))
        return kick;
    const Anim* hard = DB::FindAnimExact(AnimState::KICK, DB::FROM_STAND, DB::KICK_P1::TYPE_HARD, 0, iRelDir);
    return hard ? hard : DB::FindAnimExact(AnimState::KICK, DB::FROM_STAND, DB::KICK_P1::TYPE_HARD, 0, 0);
}

/// With his better foot, unless the ball is well over on the other side or he must turn round to it.
const Anim* HVQPlayer::FindShootAnim(int relDir, float toBallX) const
{
    constexpr float kRunningUp = 1;
    const bool turnsRight = relDir == 3, turnsLeft = relDir == 5, isRunningUp = fSpeed > kRunningUp;
    const int foot = turnsRight || (!turnsLeft && toBallX < -2) ? DB::KICK_P2::FOOT_LEFT
                     : turnsLeft || toBallX > 2                 ? DB::KICK_P2::FOOT_RIGHT
                                                                : iPreferredFoot;
    DB::List kicks = Matching(DB::kP0 | DB::kP2 | DB::kP3, AnimState::KICK, isRunningUp, 0, foot, Quadrant(relDir));
    if (kicks.empty())
        kicks = Matching(DB::kP2 | DB::kP3, AnimState::KICK, 0, 0, foot, Quadrant(relDir));
    if (kicks.empty())
        kicks = Matching(DB::kP3, AnimState::KICK, 0, 0, 0, Quadrant(relDir));
    return DB::AnyOf(kicks, kVarietyStream);
}

const Anim* HVQPlayer::FindGKDiveAnimaction(Vector3 target, int maxTime)
{
    const DB::List parries = Matching(DB::kP2, AnimState::GKDIVE, 0, 0, DB::GK_DIVE_P2::OUTCOME_PARRY);
    DB::List inTime;
    for (const Anim* dive : parries)
        if (dive->iActionFrame < maxTime)
            inTime.push_back(dive);
    return inTime.empty() && !parries.empty() ? parries[0] : NearestTo(target, inTime);
}

const Anim* HVQPlayer::FindGKBlockAnimaction(Vector3 target)
{
    return NearestTo(target, Matching(DB::kP1 | DB::kP2, AnimState::GKDIVE, 0, DB::GK_DIVE_P1::HEIGHT_LOW,
                                      DB::GK_DIVE_P2::OUTCOME_PARRY));
}

/// The catch with which he would get his hands to the ball, if he began it now. None while it is out of reach, or still
/// coming down into them.
const Anim* HVQPlayer::FindGKCatchAnim() const
{
    constexpr float kStretch = 2.5f, kDropping = 0.03f;
    const auto miss = [this](const Anim* dive, int delay = 0) {
        return Match::BallIn(dive->TicksToContact() + delay) - vPos - Rotated(dive->ActionPointInFeet(), iFacing);
    };
    const auto reaches = [&](Vector3 gap) { return std::abs(gap.y) < kHeightTolerance && MagnitudeXZ(gap) < kStretch; };
    DB::List catches;
    for (const Anim* dive : Matching(DB::kP2, AnimState::GKDIVE, 0, 0, DB::GK_DIVE_P2::OUTCOME_CATCH))
        if (const Vector3 now = miss(dive), next = miss(dive, 1);
            reaches(now) && !(reaches(next) && std::abs(next.y) < std::abs(now.y) - kDropping))
            catches.push_back(dive);
    return catches.empty() ? nullptr
                           : std::ranges::min(catches, {}, [&](const Anim* dive) { return MagnitudeXZ(miss(dive)); });
}

/// Finds by how much the animation would miss. It can be made good if the ball is at its height, and if he needn't be
/// faster than he is to get there.
bool HVQPlayer::CanReach(const Anim& anim, float rate, int rotAdjust)
{
    const int ticks = TicksToContact(anim, rate), facing = iFacing + rotAdjust;
    vActionOffset = Rotated(anim.ActionPointInFeet(), facing);
    vTend = Match::BallIn(ticks) - (vPos + Rotated(anim.TotalMoveInFeet(), facing) + vActionOffset);
    const float run = MagnitudeXZ(Rotated(anim.vMoveToContact, facing) + vTend);
    return std::abs(vTend.y) <= kHeightTolerance && run <= kTopSpeed * ticks;
}

/// While he and the ball are closing in he waits for the stride that fits, rather than lunge at the first chance.
bool HVQPlayer::WouldFitBetterLater(const Anim& anim, float rate) const
{
    constexpr float kCloseEnough = 0.8f, kWorthWaiting = 0.08f, kAtItsHeight = 0.3f, kDropping = 0.03f;
    const int ticks = TicksToContact(anim, rate);
    const Vector3 later = vTend + Match::BallIn(ticks + 1) - Match::BallIn(ticks) - vVel;
    const float miss = MagnitudeXZ(vTend), height = std::abs(vTend.y), heightLater = std::abs(later.y);
    return (miss > kCloseEnough && MagnitudeXZ(later) < miss - kWorthWaiting && heightLater <= kHeightTolerance) ||
           (height > kAtItsHeight && heightLater < height - kDropping && MagnitudeXZ(later) <= kCloseEnough);
}

void HVQPlayer::StartInteraction(const Anim& anim, float rate, int rotAdjust)
{
    PlayAnim(&anim, rate, rotAdjust);
    vTend -= CarriedIn(TicksToContact(anim, rate));
}

bool HVQPlayer::CanInteract(const Anim& pAnim, float fProposedInterval, float fmaxTend, int rotAdjust)
{
    if (!CanReach(pAnim, fProposedInterval, rotAdjust))
        return false;
    const Vector3 miss = Rotated(vTend, -iFacing);
    if (std::max(std::abs(miss.x), miss.z) > fmaxTend + SideStep(fSpeed))
        return false;
    StartInteraction(pAnim, fProposedInterval, rotAdjust);
    return true;
}

/// The ball may be a foot or two to the side, three short or six beyond.
bool HVQPlayer::CanInteract2(const Anim& pAnim, float fProposedInterval, int rotAdjust)
{
    if (!CanReach(pAnim, fProposedInterval, rotAdjust))
        return false;
    const Vector3 miss = Rotated(vTend, -iFacing);
    if (std::abs(miss.x) > 1.7f + SideStep(fSpeed) || miss.z < -3 || miss.z > 6 ||
        WouldFitBetterLater(pAnim, fProposedInterval))
        return false;
    StartInteraction(pAnim, fProposedInterval, rotAdjust);
    return true;
}

bool HVQPlayer::TryInteraction(const Anim* anim, float rate, int rotAdjust, BallAction action)
{
    if (!anim || !CanInteract2(*anim, rate, rotAdjust))
        return false;
    pBallActionCallback = action;
    return true;
}

bool HVQPlayer::PossibleBallAction() const
{
    const float distance = DistanceToXZ(vPos, Match::GetBallQ().IterateTime(10).vPosition);
    return distance <= YARDS(3) && distance - ApproxDistInTime(10, kRunningSpeed) <= YARDS(1.5f);
}

bool HVQPlayer::EvalPass()
{
    const PAI::TPass& pass = team->pAI.tPass;
    const int turn = AngleDiff(pass.iPassDir, iFacing), sector = DirTo8(turn);
    const bool isRunning = DistanceToXZ(vPos, Match::GetBallQ().IterateTime(kLookAhead).vPosition) / kLookAhead > 0.1f;
    return TryInteraction(FindPassAnim(isRunning, sector, pass.fPassDist), 1, AngleDiff(turn, sector * DIR8TH),
                          BallPlayer::PassAction);
}

/// Towards whoever it is for, but not with his back to him.
ECROSSRESULT HVQPlayer::EvalCross()
{
    if (!PossibleBallAction())
        return ECROSSRESULT::RANGE;
    const PossessionPhase* touch = Director::GetCurrent();
    const bool isForTeamMate = touch && touch->targetPlayerIndex != 0;
    const Vector3 aim = isForTeamMate ? team->pPlayers[touch->targetPlayerIndex]->vPos : team->AttackingGoalPosition();
    const int turn = AngleDiff(Match::GetBall().DirFromBall(aim), iFacing);
    const int sector = std::abs(turn) <= DIR8TH ? 0 : turn < 0 ? 6 : 2;
    const Anim* cross = FindCrossAnim(DB::FROM_STAND, sector);
    if (DirTo8(turn) == 4 || !cross)
        return ECROSSRESULT::NOANIM;
    if (!CanInteract(*cross, 1, 2, AngleDiff(turn, sector * DIR8TH)))
        return ECROSSRESULT::RANGE;
    pBallActionCallback = BallPlayer::CrossAction;
    return ECROSSRESULT::READY;
}

bool HVQPlayer::EvalKick(int direction, BallAction actionCallback)
{
    const int turn = AngleDiff(direction, iFacing);
    const Vector3 ball = Match::GetBallQ().IterateTime(kLookAhead).vPosition;
    const Anim* kick = ball.y > YARDS(1) ? FindVolleyAnim() : FindShootAnim(DirTo8(turn), RelativeX(ball));
    return kick && TryInteraction(kick, 1, AngleDiff(turn, kick->iParams[3] * DIR8TH), actionCallback);
}

/// He jumps so as to meet the ball as it drops through head height, turning towards the goal.
bool HVQPlayer::EvalHeader(BallAction actionCallback)
{
    const int ticksAway = Match::GetBallQ().GetHeadHeight().iTime;
    const Anim* header = FindHeaderAnim();
    const int turn = std::clamp(AngleDiff(VecToDir(vToGoal), iFacing), -DIRQTR, DIRQTR);
    if (ticksAway < 0 || !header || header->TicksToContact() < ticksAway || !CanInteract(*header, 1, 8, turn))
        return false;
    pBallActionCallback = actionCallback;
    return true;
}

/// What he must add to an animation's own turn to come out of it facing where he wants to dribble.
int HVQPlayer::TurnToDribble(const Anim& anim) const
{
    return AngleDiff(team->pAI.tDribble.iDribDir, iFacing + D4096ToDir(anim.iFinalFacing));
}

bool HVQPlayer::TryChestControl(float rate, int ticksAway)
{
    const Anim* control = DB::AnyOf(Matching(DB::kP0 | DB::kP1 | DB::kP2, AnimState::CONTROL, 0,
                                             DB::CONTROL_P1::SPEED_RUN, DB::CONTROL_P2::HEIGHT_CHEST),
                                    kPlayStream);
    if (!control || control->TicksToContact() < ticksAway)
        return false;
    // His chest stays towards the ball, whichever way he would like to go. From behind it is none for the chest.
    const int toBall = AngleDiff(Match::GetBallPhys().iHeading + DIRHALF, iFacing);
    if (std::abs(toBall) > DIRQTR + DIR16TH)
        return false;
    const int turn = toBall + std::clamp(AngleDiff(TurnToDribble(*control), toBall), -DIR8TH, DIR8TH);
    if (!TryInteraction(control, rate, AngleDiff(turn, 0), BallPlayer::ControlAction))
        return false;
    iDir = iFacing ^ DIRHALF;
    return true;
}

bool HVQPlayer::EvalControl()
{
    const auto height = HVQBall::GetBallHeight(Match::GetBallQ().IterateTime(6).vPosition.y);
    return PossibleBallAction() && height < HVQBall::EBallHeight::BHEIGHT_OKCONTROL && TryChestControl(1.8f, 0);
}

bool HVQPlayer::EvalChestControl(int timeToChestHeight)
{
    return PossibleBallAction() && TryChestControl(1, timeToChestHeight);
}

bool HVQPlayer::TryDribbleTouch(bool fromRun, int direction, float rate)
{
    const bool runsOn = team->pAI.tDribble.bMove;
    const int turn = AngleDiff(team->pAI.tDribble.iDribDir, iFacing);
    DB::List touches;
    for (const Anim* one : Matching(DB::kP0 | DB::kP1 | DB::kP2, AnimState::DRIBBLE, fromRun, runsOn, direction))
        if (one->iFinalFacing * turn >= 0) // not the long way round
            touches.push_back(one);
    const Anim* touch = DB::AnyOf(touches, kPlayStream);
    const int most = runsOn ? DIRHALF : DIR8TH; // who stops the ball turns afterwards
    if (!touch ||
        !TryInteraction(touch, rate, std::clamp(TurnToDribble(*touch), -most, most), BallPlayer::DribbleAction))
        return false;
    bAccel = runsOn;
    return true;
}

/// Running straight on he pushes the ball ahead in his stride, without an animation: with the foot that comes down
/// next, unless the ball is under him already.
bool HVQPlayer::EvalDribble()
{
    constexpr float kStride = 2, kUnderHim = 0.8f, kRate = 1.2f, kFootAhead = 0.2f;
    if (!PossibleBallAction())
        return false;
    const PAI::TDribble& dribble = team->pAI.tDribble;
    if (!dribble.bMove)
        return (fBallDist >= kStride || Match::GetBallPhys().fSpeedXZ >= 0.04f) && TryDribbleTouch(true, 0, kRate);
    const int direction = Quadrant(DirTo8(dribble.iDribDir - iFacing));
    const bool fromRun = fSpeed >= 0.3f;
    if (direction != 0 || !fromRun)
        return TryDribbleTouch(fromRun, direction, kRate);
    const float step = 2 * animCtrl.fPosNorm, toLanding = std::abs(step - std::round(step));
    if (fBallDist < kStride && (toLanding < kFootAhead || vBallPRelative.z < kUnderHim) &&
        Match::GetBallPosition().y < YARDS(1) && iNoTouchTimer == 0)
    {
        team->pAI.HasClearRun() ? BallPlayer::BP_KnockAhead(*this, Match::GetBall())
                                : BallPlayer::BP_ControlDribbleTouch(*this);
        iNoTouchTimer = 10;
    }
    return false;
}

bool HVQPlayer::EvalControl2()
{
    const PAI::TDribble& dribble = team->pAI.tDribble;
    if (!PossibleBallAction() || (!dribble.bMove && fBallDist < 2 && Match::GetBallPhys().fSpeedXZ < 0.02f))
        return false;
    return TryDribbleTouch(fSpeed >= 0.3f, dribble.bMove ? Quadrant(DirTo8(dribble.iDribDir - iFacing)) : 0, 1);
}
}
