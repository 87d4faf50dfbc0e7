// How a player moves: quick off the mark, slow to reach a sprint, and the faster he runs the wider he turns.
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr float kCoasting = 0.92701f;
/// The most that his body turns in a tick, and that it does when he side-steps.
constexpr int kRunningTurn = 2048, kSteppingTurn = 1200;
/// By the sector in which he goes, seen from where he looks.
constexpr float fMaxSpeedTable[] = {1.8f, 1.5f, 1.4f, 1.3f, 1.4f, 1.5f, 1.4f, 1.5f};

int TurnedTowards(int from, int to, int most)
{
    return (from + std::clamp(AngleDiff(to, from), -most, most)) & DIRMASK;
}
}

void HVQPlayer::SetDest(Vector3 v)
{
    vDest = v;
    fDestDist = DistanceToXZ(vPos, v);
}

void HVQPlayer::RunDirectional(Vector3 v)
{
    bAccel = true;
    iDir = Dir2Pos(v);
}

void HVQPlayer::Stroll()
{
    constexpr float kPace = 0.4f, kGathering = 0.02f;
    bAccel = false;
    fSpeed = std::clamp(fSpeed + kGathering, kStandingSpeed, kPace) / kCoasting;
}

void HVQPlayer::StrafeIf(bool condition, int facing)
{
    iMotionType = condition ? EMotionMode::Strafe : EMotionMode::Normal;
    if (condition)
        iFacingDesired = facing;
}

void HVQPlayer::RunToPos(Vector3 v, EStopMode eStop, bool bAvoidBall)
{
    fDestDist = DistanceToXZ(vPos, vDest);
    if (bAvoidBall)
    {
        Constrain_PositionWithin(v, vPos, YARDS(4), YARDS(4));
        Constrain_Position(v, Match::GetBallPosition(), YARDS(10), YARDS(10));
        v = Pitch::Inside(v, 0);
    }
    bAccel = false;
    const float distance = DistanceToXZ(vPos, v);
    if (distance <= 0.5f)
        return Arrive(v, distance, eStop);

    iDir = Dir2Pos(v);
    const bool canCoast = eStop == EStopMode::Decelerate && distance < PLM_GetStoppingDistance(kCoasting);
    const bool mustTurn = iMotionType == EMotionMode::Normal && AbsAngleDiff(iDir, iHeading) > 11584;
    bAccel = !canCoast && !mustTurn;
}

void HVQPlayer::Arrive(Vector3 v, float distance, EStopMode eStop)
{
    if (eStop == EStopMode::Decelerate)
    {
        if (distance < 0.2f)
            SetDest(OnGround(vPos));
        return;
    }
    vPos = OnGround((7.0f * vPos + v) / 8.0f);
    if (eStop == EStopMode::Exact)
    {
        vVel = {};
        fSpeed = 0;
    }
    if ((eStop == EStopMode::Exact ? fDestDist : distance) < 0.1f)
        fDestDist = 0;
}

void HVQPlayer::SetOff(int direction, int facing, float speed)
{
    constexpr int kOutOfStep = 14; // no two men beside each other put the same foot down together
    if (TestFlags(PLYR_SENTOFF))
        return;
    iDir = iHeading = direction;
    iFacing = iFacingDesired = facing;
    iMotionType = direction == facing ? EMotionMode::Normal : EMotionMode::Strafe;
    fSpeed = speed;
    vVel = DirToVec(direction, speed * fSpdScale);
    StepOut(direction - facing);
    animCtrl.FastForward(Figure() * kOutOfStep % (animCtrl.pCur->iLength / AnimDB::kTimePerFrame * 2));
    animCtrl.fPosNorm = animCtrl.fAnimTime / animCtrl.pCur->iLength;
    animCtrl.fBlendTime = 0;
}

void HVQPlayer::DrawToBall()
{
    constexpr float kEase = 0.25f;
    const float ticks = std::max(animCtrl.pCur->TicksToContact() / fInterval - 1, 1.0f),
                done = 1 - animCtrl.TicksToContact(fInterval) / (ticks + 1);
    vTendApply = OnGround(vTend) * std::clamp(std::min(done, 1 - done) / kEase, 0.0f, 1.0f) / (ticks * (1 - kEase));
}

void HVQPlayer::UpdateMotion()
{
    if (TestFlags(PLYR_ANIMLOCKED))
    {
        PLM_Animated();
        if (animCtrl.fPosNorm >= 1)
            ClearFlags(PLYR_ANIMLOCKED);
    }
    else if (iMotionType == EMotionMode::Normal)
        PLM_Run();
    else if (iMotionType == EMotionMode::Strafe)
        PLM_Strafe();
    else if (iMotionType == EMotionMode::Sliding)
        vVel *= 0.95f;
}

/// The sector of a direction, seen from where he looks. He is slow to leave the one in which he goes, or a man on the
/// border of two would change his step all the time.
int HVQPlayer::SectorOf(int direction) const
{
    constexpr int kStubborn = 2000;
    const int now = animCtrl.pCur->iParams[0];
    const bool goesOn =
        animCtrl.eState == AnimState::RUN && AbsAngleDiff(direction, now * DIR8TH) <= DIR16TH + kStubborn;
    return goesOn ? now : DirTo8(direction);
}

/// Straight on he walks, jogs or sprints, and is slow to change here too. Who sets off at a run doesn't walk first.
int HVQPlayer::GaitAhead() const
{
    using Gait = AnimDB::RUN_P1;
    constexpr float kSprints = 1.3f, kStillSprints = 1.15f, kWalks = 0.42f, kStillWalks = 0.5f;
    const bool wasRunning = animCtrl.eState == AnimState::RUN;
    const int before = wasRunning && animCtrl.pCur->iParams[0] == 0 ? animCtrl.pCur->iParams[1] : Gait::SPEED_JOG;
    const bool setsOff = !wasRunning && iMotionType == EMotionMode::Normal;
    if (fSpeed >= (before == Gait::SPEED_RUN ? kStillSprints : kSprints))
        return Gait::SPEED_RUN;
    return !setsOff && fSpeed < (before == Gait::SPEED_WALK ? kStillWalks : kWalks) ? Gait::SPEED_WALK
                                                                                    : Gait::SPEED_JOG;
}

/// Runs or side-steps in this direction, his feet as fast as he is.
void HVQPlayer::StepOut(int direction)
{
    constexpr float kSlowestJog = 0.5f;
    const Anim& before = *animCtrl.pCur;
    const bool wasRunning = animCtrl.eState == AnimState::RUN;
    const int sector = SectorOf(direction), gait = sector == 0 ? GaitAhead() : AnimDB::RUN_P1::SPEED_JOG;
    const Anim* run = AnimDB::FindAnimExact(AnimState::RUN, sector, gait);
    if (run != &before && (!wasRunning || animCtrl.fBlendTime == 0))
    {
        const bool isOnOtherFoot = !wasRunning && (animCtrl.iAnimFlags >> AnimDB::kOtherFootBit & 1);
        StartAnim(run);
        if (isOnOtherFoot)
            animCtrl.FastForward(animCtrl.pCur->iLength / AnimDB::kTimePerFrame);
    }
    const bool isJogging = animCtrl.pCur->iParams[0] == 0 && animCtrl.pCur->iParams[1] == AnimDB::RUN_P1::SPEED_JOG;
    const float slowest = isJogging ? kSlowestJog * fSpdScale : 0;
    fInterval = std::max(MagnitudeXZ(vVel), slowest) / animCtrl.pCur->FeetPerTick();
}

void HVQPlayer::StandAs(int activity)
{
    fInterval = 1;
    if (animCtrl.eState != AnimState::STAND || animCtrl.pCur->iParams[0] != activity)
        StartAnim(AnimDB::FindAnimExact(AnimState::STAND, activity, 0));
}

/// Who has only to turn his hips runs on meanwhile.
void HVQPlayer::PLM_Run()
{
    constexpr int kHipTurn = DIRQTR - DIR16TH;
    iFacingDesired = iHeading;
    if (!(animCtrl.pCur->iFlags & AnimDB::kKeepsFacing))
        iFacing = TurnedTowards(iFacing, iHeading, kRunningTurn);
    fSpeed = std::min(fSpeed, MagnitudeXZ(vVel) * fSpdScaleRcp + kStandingSpeed);
    SetNewVelocity();
    if (fSpeed > kStandingSpeed)
        return StepOut(AbsAngleDiff(iHeading, iFacing) < kHipTurn ? 0 : iHeading - iFacing);
    if (animCtrl.eState != AnimState::STAND)
        StandAs(AnimDB::STAND_P0::ACTIVITY_IDLE);
}

float HVQPlayer::Acceleration(float speed) const
{
    const float agility = pDat.GetAbilityFloat(Ability::Agility);
    return 2 / (speed < 0.7f ? 16 - 10 * agility : speed < 1.6f ? 122 - 30 * agility : 380 - 100 * agility);
}

void HVQPlayer::SetNewVelocity()
{
    const float agility = pDat.GetAbilityFloat(Ability::Agility), nimbleness = 100 * agility + 50;
    const float sharpest = std::max((nimbleness - fSpeed * nimbleness * (0.4f - 0.14f * agility)) * 16, 0.0f);
    const int turn = AbsAngleDiff(iDir, iHeading);
    iHeading = TurnedTowards(iHeading, iDir, Truncate(sharpest));

    if (!bAccel)
        fSpeed = fSpeed * kCoasting < 0.1f ? 0 : fSpeed * kCoasting;
    else if (turn >= 13184)
        fSpeed *= turn / 256 > 88 ? 0.955f : 0.942f;
    else
    {
        fSpeed += Acceleration(fSpeed);
        fSpeed += std::max(fSpeed - 2, 0.0f) * -0.02f;
    }
    const Vector3 ahead = DirToVec(iHeading);
    fSinH = ahead.x;
    fCosH = ahead.z;
    vVel = fSpdScale * fSpeed * ahead;
}

/// He keeps his eyes where they should be, but his hips turn a little so that each step leads where he goes. Only a
/// goalkeeper stays square.
void HVQPlayer::PLM_Strafe()
{
    constexpr float kStepping = 0.04f, kNimblest = 0.03f;
    const bool isOnHisWay = MagnitudeXZ(vVel) > kStepping && !IsKeeper();
    const int hips = isOnHisWay ? iHeading - SectorOf(iHeading - iFacingDesired) * DIR8TH : iFacingDesired;
    const int quickest = 16 * PLM_GetTurnRate();
    iFacing = TurnedTowards(iFacing, hips, IsKeeper() ? quickest : std::min(quickest, kSteppingTurn));
    if (fSpeed > 0.5f && AbsAngleDiff(iHeading, iDir) > kRunningTurn)
        bAccel = false;
    const float top = fMaxSpeedTable[DirTo8(iHeading - iFacing)];
    fSpeed =
        bAccel && top > fSpeed ? fSpeed + top / (122 - 30 * pDat.GetAbilityFloat(Ability::Agility)) : fSpeed * 0.9f;
    const Vector3 change = (DirToVec(iDir, fSpeed * fSpdScale) - vVel) / 3.0f;
    vVel += change * std::min(1.0f, kNimblest / std::max(MagnitudeXZ(change), 0.001f));
    const float pace = MagnitudeXZ(vVel);
    iHeading = pace > 0.001f ? VecToDir(vVel) : iFacing;

    const Vector3 ahead = DirToVec(iFacing);
    fSinH = ahead.x;
    fCosH = ahead.z;
    if (pace > kStepping)
        StepOut(iHeading - iFacing);
    else
        StandAs(IsKeeper() ? AnimDB::STAND_P0::ACTIVITY_GKREADY : AnimDB::STAND_P0::ACTIVITY_READY);
}

/// The turn that lines the animation up is made on the way to the ball, most of it early.
void HVQPlayer::PLM_Animated()
{
    constexpr float kEarly = 0.6f;
    if (animCtrl.bFinished) // he goes on as he came out of it
        return;
    vVel = Vector3(animCtrl.vAnimVel2.x, 0, animCtrl.vAnimVel2.y) + vStride;
    vStride *= kStrideFades;
    fSpeed = std::min(MagnitudeXZ(vVel), kTopSpeed) * fSpdScaleRcp;
    vVel += OnGround(vTendApply);
    const int turn =
        std::clamp(Truncate(animCtrl.iRotAdjust / std::max(kEarly * animCtrl.TicksToContact(fInterval), 1.0f)),
                   -kRunningTurn, kRunningTurn);
    animCtrl.iRotAdjust -= turn;
    iHeading = iFacing = (iFacing + turn) & DIRMASK;
}

/// A sixteenth of what he can turn in a tick; with the ball at his feet it hangs on his control.
int HVQPlayer::PLM_GetTurnRate() const
{
    if (iAssign == Assign::POSSESSION && bCtrlRange)
    {
        const float standing = pDat.GetAbility(Ability::Agility) / 2 + 65;
        const float clumsiness = (100 - pDat.GetAbility(Ability::Control)) * 0.0038f + 0.8f;
        return std::max(Truncate(standing + clumsiness * standing * (-0.25f * fSpeed * fSpeed)), 0);
    }
    const float agility = pDat.GetAbilityFloat(Ability::Agility), standing = 80 * agility + 50;
    return Truncate(standing - std::min(fSpeed * fSpeed, 4.0f) / 1.8f * (0.4f - 0.14f * agility) * standing);
}

/// Turning comes first. When it takes longer than he has, the answer is negative.
float HVQPlayer::ApproxDistInTime(int iTicks, float fMaxSpeedRate) const
{
    iTicks -= std::max(AbsAngleDiff(iHeading, iDir) - 1, 0) / kRunningTurn;
    if (iTicks < 1)
        return fSpdScale * fSpeed * iTicks;
    float sum = 0;
    for (float speed = fSpeed; iTicks > 0; --iTicks)
    {
        sum += speed;
        if (speed > fMaxSpeedRate)
            break;
        if (speed < fMaxSpeedRate)
            speed += Acceleration(speed);
    }
    return fSpdScale * (sum + fMaxSpeedRate * iTicks);
}

Vector3 HVQPlayer::ApproxPositionInTime(int iTicks, float fMaxSpeedRate) const
{
    const float distance = ApproxDistInTime(iTicks, fMaxSpeedRate);
    return distance > fDestDist ? vDest : vPos + distance * Normalized(vDest - vPos);
}

int HVQPlayer::TicksForDist(float fDist) const
{
    int ticks = 0;
    for (float speed = fSpeed; fDist > 0; ++ticks, speed += Acceleration(speed))
        fDist -= speed * fSpdScale;
    return ticks;
}

float HVQPlayer::PLM_GetStoppingDistance(float fDeccel) const
{
    return std::max(0.0f, 1 / (1 - fDeccel) * (fSpeed * fSpdScale - 0.02f));
}
}
