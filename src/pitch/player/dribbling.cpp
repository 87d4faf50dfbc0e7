// Where the man on the ball takes it while he waits to pass, cross or shoot, and how he goes round opponents.
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr int kTicksBetweenPicks = 120;
/// After so long he crosses or clears from wherever he is, to whoever is there.
constexpr int kCrossersPatience = 240, kClearersPatience = 60;

/// Level with where the cross will land, on the line on which he started.
Vector3 CrossingPoint(const PossessionPhase& touch)
{
    return {Director::BallStart(touch).x, 0, Director::BallAction(touch).z};
}
}

PAI::EBehaviour PAIBehaviourPickDirected::PickBehaviour()
{
    using enum EEventFlags;
    using Behaviour = PAI::EBehaviour;
    const PossessionPhase touch = *Director::GetCurrent();
    const bool leadsToShot = Director::GetNext() && Director::GetNext()->TestActionFlags(Shoot);
    if (touch.TestActionFlags(Pass) && touch.targetPlayerIndex == touch.playerIndex)
        Director::EndCurrent();
    if (touch.TestActionFlags(Cross | Shoot)) // a corner is both, and by now it has been crossed
        return touch.TestActionFlags(Shoot) ? Behaviour::Shoot : Behaviour::Cross;
    if (!touch.TestActionFlags(Pass))
        return Behaviour::Default;
    return leadsToShot ? Behaviour::Assist : touch.atY - touch.stY >= 7 ? Behaviour::LongBall : Behaviour::Default;
}

void PAI::BeginAI(HVQPlayer& player)
{
    pPlayer = &player;
    eAttemptAction = iTicks = iTimeToPick = iTicksOnBall = 0;
    leftPostClear = rightPostClear = false;
    iAttackDirFull = pTeam->iAttackDirFull;
}

void PAI::Update()
{
    if (!pPlayer || !Director::GetCurrent())
        return;
    iGoalDir = Match::GetBall().DirFromBall(pTeam->AttackingGoalPosition());
    tThreatDribble.Assess(*pPlayer, 1 - pTeam->iTeamIndex);
    PAI_EvaluatePressure();
    if (--iTimeToPick <= 0)
    {
        iTicks = 0;
        iTimeToPick = kTicksBetweenPicks;
        SetBehaviour(PAIBehaviourPickDirected::PickBehaviour());
    }

    const PossessionPhase touch = *Director::GetCurrent();
    switch (eCurBehaviour)
    {
    case EBehaviour::Assist:
        PAIB_Assist(touch);
        break;
    case EBehaviour::Shoot:
        PAIB_Shoot(touch);
        break;
    case EBehaviour::Cross:
        PAIB_Cross(touch);
        break;
    case EBehaviour::LongBall:
        PAIB_LongBall(touch);
        break;
    default:
        PAIB_Default();
    }
    ++iTicks;
    ++iTicksOnBall;

    pPlayer->iDir = pPlayer->bCtrlRange && tDribble.bMove ? tDribble.iDribDir : pPlayer->iBallDir;
    pPlayer->bAccel |= !pPlayer->bCtrlRange || tDribble.bMove;
    if (Director::IsPlaying(EEventFlags::Pass))
        ProcessPassing();
    if (Director::ShouldIShoot(pPlayer->iIDX))
        PAIShoot::PAI_CheckShooting(*this);
}

void PAI::SetBehaviour(EBehaviour eID)
{
    using enum EBehaviour;
    eCurBehaviour = eID;
    tDribble.bMove = true;
    tDribble.phase = 0;
    tDribble.fDribbleMaxSpeed = eID == LongBall ? 2 : 2.2f;
    tDribble.iDribbleAvoidMin = eID == LongBall ? 100 : eID == Assist ? 110 : eID == Shoot ? 130 : 200;
    tPass.iPreferredDir = eID == LongBall ? pPlayer->iFacing : iGoalDir;
    if (eID == Cross)
        tDribble.iPreferredDir = tDribble.iDribDir = iAttackDirFull;
}

/// He drifts up the pitch at a jog, so that the shooter has time to arrive.
void PAI::PAIB_Assist(const PossessionPhase& touch)
{
    int direction = iGoalDir;
    if (touch.TestActionFlags(EEventFlags::Pass))
    {
        Vector3 ahead = Director::BallAction(touch);
        if (tDribble.phase == 0)
            ahead.x = pPlayer->vPos.x;
        Constrain_Position(ahead, pPlayer->vPos, YARDS(20), YARDS(20));
        tDribble.phase += glm::distance(ahead, pPlayer->vPos) < YARDS(6);
        direction = pPlayer->Dir2Pos(ahead);
        tDribble.fDribbleMaxSpeed = runspeed;
    }
    if (iTicks % 32 == 0)
        tDribble.iPreferredDir = direction;
    Dribble();
    tPass.iPreferredDir = pPlayer->iHeading;
}

/// To where the shot was taken, or once he is past that, to the penalty spot.
void PAI::PAIB_Shoot(const PossessionPhase& touch)
{
    if (iTicks % 40 == 0 && Match::GetLastPlayerTouched() != pPlayer)
        tDribble.iPreferredDir = iGoalDir;
    else if (iTicks % 40 == 0)
    {
        const Vector3 place = Director::BallAction(touch);
        const bool isPast = (place.z - pPlayer->vPos.z) * pPlayer->fAttackDir < 0;
        tPass.iPreferredDir = pPlayer->Dir2Pos(place);
        tDribble.iPreferredDir = pPlayer->Dir2Pos(isPast ? Pitch::PenaltySpot(pPlayer->fAttackDir) : place);
    }
    Dribble();
}

/// Down the wing; when he is there he stops the ball and looks up.
void PAI::PAIB_Cross(const PossessionPhase& touch)
{
    pPlayer->SetDest(CrossingPoint(touch));
    if (touch.TestActionFlags(EEventFlags::Cross) && !touch.TestOutcomeFlags(EEventFlags::Corner))
        CrossWhenReady(touch);
    if (iTicks % 16 == 0)
        tDribble.iPreferredDir = pPlayer->Dir2Pos(pPlayer->vDest);
    tDribble.bMove = pPlayer->fDestDist >= YARDS(6) || iTicks % 16 == 0;
    if (tDribble.bMove)
        Dribble();
    else
        tDribble.iPreferredDir = tDribble.iDribDir = pPlayer->Dir2Pos(Director::BallAction(touch));
}

/// A cross that the keeper will claim waits for nobody.
void PAI::CrossWhenReady(const PossessionPhase& touch)
{
    const bool isAwaited = touch.targetPlayerIndex == 0 || pTeam->pPlayers[touch.targetPlayerIndex]->wantsPass;
    if ((isAwaited && glm::distance(pPlayer->vPos, CrossingPoint(touch)) < YARDS(10)) ||
        iTicksOnBall > kCrossersPatience)
        Attempt(EAttemptAction::Cross);
}

/// He shifts across towards the line of his pass.
void PAI::PAIB_LongBall(const PossessionPhase& touch)
{
    if (iTicks % 16 == 0)
    {
        const Vector3 target = Director::BallAction(touch);
        tPass.iPreferredDir = pPlayer->Dir2Pos(target);
        tDribble.iPreferredDir =
            pPlayer->Dir2Pos({target.x, 0, pPlayer->vPos.z - Rand_GetBetween(kVarietyStream, YARDS(-4), YARDS(4))});
    }
    Dribble();
}

void PAI::PAIB_Default()
{
    int direction = iGoalDir;
    if (Director::IsPlaying(EEventFlags::Dribble) && glm::distance(pPlayer->vPos, Match::GetBallPosition()) < YARDS(6))
    {
        Director::EndCurrent();
        direction = pPlayer->Dir2Pos(Director::BallAction(*Director::GetCurrent()));
    }
    if (const int approach = ApproachTo(*Director::GetCurrent()); approach >= 0)
        direction = approach;
    if (iTicks % 16 == 0)
        tDribble.iPreferredDir = direction;
    Dribble();
    tPass.iPreferredDir = pPlayer->iHeading;
}

/// The direction from which this touch is best played; -1 when any will do.
int PAI::ApproachTo(const PossessionPhase& touch)
{
    using enum EEventFlags;
    Vector3 target = Director::BallAction(touch);
    if (touch.TestActionFlags(Shoot))
        return glm::distance(pPlayer->vPos, target) > YARDS(10) ? pPlayer->Dir2Pos(target) : -1;
    if (touch.TestActionFlags(Clearance))
    {
        target.z = Director::BallAction(Director::GetNext() ? *Director::GetNext() : touch).z;
        if (glm::distance(pPlayer->vPos, target) < YARDS(3) || iTicksOnBall > kClearersPatience)
            Attempt(EAttemptAction::Cross);
        return pPlayer->Dir2Pos(target);
    }
    if (touch.TestActionFlags(Cross))
    {
        CrossWhenReady(touch);
        return pPlayer->Dir2Pos(CrossingPoint(touch));
    }
    if (!touch.TestActionFlags(Pass))
        return -1;
    Constrain_Position(target, pPlayer->vPos, YARDS(12), YARDS(12));
    target.x = Pitch::Inside(target, YARDS(6)).x;
    tDribble.fDribbleMaxSpeed = runspeed;
    return pPlayer->Dir2Pos(target);
}

void PAI::Dribble()
{
    const int wanted = tDribble.iPreferredDir;
    tDribble.iDribDir =
        tDribble.iDribbleAvoidMin > 0 ? PAI_Dribble_AvoidNearestDir(wanted, tDribble.iDribbleAvoidMin) : wanted;
}

/// Each near opponent and each line casts a cone, the wider the nearer. He takes the nearer edge of those he is in.
int PAI::PAI_Dribble_AvoidNearestDir(int iPreferred, int iEvadeFactor) const
{
    const ThreatTable& threats = tThreatDribble;
    int left = 0, right = 0;
    for (int sector = 0; sector < 8; ++sector)
    {
        const auto distanceSq = static_cast<float>(threats.iDirDistancesSq[sector]);
        const bool isOpponent = distanceSq < YARDSSQR(12);
        if (!isOpponent && threats.iDirScores[sector] < ThreatTable::kClosed)
            continue;
        const int centre = AngleDiff(isOpponent ? threats.iDirToP[sector] : sector * DIR8TH, iPreferred);
        const int width = isOpponent ? 16 * iEvadeFactor + 256 * Truncate(YARDS(13) - std::sqrt(distanceSq))
                                     : 32 * iEvadeFactor + 36 * 384;
        if (std::abs(centre) >= width)
            continue;
        left = std::min(left, centre - width);
        right = std::max(right, centre + width);
    }
    return (iPreferred + (AbsAngleDiff(left, 0) < AbsAngleDiff(right, 0) ? left : right)) & DIRMASK;
}

void PAI::PAI_EvaluatePressure()
{
    const ThreatTable& threats = tThreatDribble;
    const bool isPressed = threats.iPlayersCloseGoalSide == 2 || threats.iTotal > 28 ||
                           threats.iTotalFrontOrGoal > 14 || EvalPlayerPressure(*pPlayer, threats.pNearest, YARDS(8));
    iPressure = isPressed ? 2 : 0;
}

bool PAI::HasClearRun() const
{
    constexpr float kClear = YARDSSQR(15), kFarFromGoal = YARDS(32), kSprinting = 1.4f;
    return Match::GetLastPlayerTouched() == pPlayer && eAttemptAction == 0 && tThreatDribble.fNearestInFront > kClear &&
           pPlayer->fGoalDist > kFarFromGoal && pPlayer->fSpeed > kSprinting;
}

/// An opponent who runs straight at the ball; from behind he counts at half the distance.
bool PAI::EvalPlayerPressure(const HVQPlayer& player, const HVQPlayer* pOpponent, float fMinRange)
{
    if (!pOpponent)
        return false;
    const bool isBehind = std::abs(4 - player.Player_RelativeDir(pOpponent->vPos)) <= 2;
    return pOpponent->fBallDist < (isBehind ? fMinRange / 2 : fMinRange) &&
           AbsAngleDiff(pOpponent->iHeading, pOpponent->iBallDir) < 600;
}
}
