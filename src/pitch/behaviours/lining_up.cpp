// Everybody but the taker at a restart: they go to their places, and join in once the ball has been kicked.
#include "pitch/behaviours/behaviours.h"
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
namespace
{
constexpr float kTenYards = YARDS(10);

/// At a goal kick both sides line up for where the ball will land.
int RestartZone(const HVQPlayer& p)
{
    const EMatchState state = Match::GetState();
    if (state == EMatchState::NONE || state == EMatchState::KICKOFF)
        return FormationData::kKickOffZone;
    if (state == EMatchState::GOALKICK)
        return !p.HasPossession() ? 17 : p.fAttackDir > 0 ? 12 : 22;
    return Match::GetBall().iZone;
}

/// Forwards and defenders crowd the edge of the box; nobody is in it, or within ten yards of the spot.
void StandBackForPenalty(HVQPlayer& p)
{
    if (Match::GetState() != EMatchState::PENALTY)
        return;
    if (p.HasPossession() ? p.iPosIDX >= 7 : p.iPosIDX <= 5)
        p.vDest *= Vector3(0.6f, 1, 1.5f);
    p.vDest.z = Pitch::Inside(p.vDest, YARDS(19)).z;
    Constrain_Position(p.vDest, Referee::GetAwardPosition(), kTenYards, kTenYards);
}

void WalkToPlace(HVQPlayer& p)
{
    if (!p.TestFlags(PLYR_ANIMLOCKED))
        p.RunToPos(p.vDest, EStopMode::Decelerate);
}

bool IsInPlay() { return Match::GetState() == EMatchState::PLAY; }

/// True when he is there; he then turns to the ball. In play he doesn't turn his back on it for a step or two.
bool TakePlace(HVQPlayer& p)
{
    WalkToPlace(p);
    p.StrafeIf(IsInPlay() && p.IsNearlyThere(3), p.iBallDir);
    if (p.fDestDist >= 0.1f)
        return false;
    p.iDir = p.iBallDir;
    return true;
}

/// Open play has begun for him. While the kick is still dropping into the box the crowd there closes on it instead of
/// running back to their places; only the defender who is nearest goes to challenge.
bool JoinsPlay(HVQPlayer& p)
{
    const HVQBall& ball = Match::GetBall();
    const bool isDropping =
        Match::GetLastBallAction() == EBallAction::CROSS && ball.pBallPhys.iBounces < 2 &&
        DistanceToXZ(ball.vPassTarget, Match::GetPossessionTeam().AttackingGoalPosition()) < YARDS(22);
    if (!IsInPlay() || !isDropping)
        return IsInPlay();
    if (ball.iTicksSinceTouch == 20 && DistanceToXZ(p.vDest, ball.vPassTarget) < YARDS(20))
    {
        p.vDest = OnGround(glm::mix(p.vDest, ball.vPassTarget, 0.35f));
        Constrain_Position(p.vDest, ball.vPassTarget, YARDS(2), YARDS(2));
    }
    return !p.HasPossession() && p.iInterceptOrder == 0 && Match::GetBallQ().GetHeadHeight().iTime > 0;
}

void ShadowHisMan(HVQPlayer& p)
{
    const Vector3 place = p.team->GetMarkingPos(p.iMarking);
    if (std::abs(place.x - p.vDest.x) < YARDS(18) && std::abs(place.z - p.vDest.z) < YARDS(8))
        p.vDest = place;
    Constrain_Position(p.vDest, Referee::GetAwardPosition(), kTenYards, kTenYards);
}
}

void FormationA::PLInit(HVQPlayer& p) const
{
    p.vDest = p.team->GetAttackPosition(p.iIDX, RestartZone(p));
    StandBackForPenalty(p);
}

bool FormationA::PLUpdate(HVQPlayer& p) const
{
    TakePlace(p);
    if (JoinsPlay(p))
        p.SetAssign(Assign::ATTACK);
    return true;
}

void FormationD::PLInit(HVQPlayer& p) const
{
    p.vDest = p.team->GetDefendPosition(p.iIDX, RestartZone(p));
    if (Match::GetState() == EMatchState::FREEKICKPASS)
        Constrain_Position(p.vDest, Referee::GetAwardPosition(), kTenYards, kTenYards);
    StandBackForPenalty(p);
}

bool FormationD::PLUpdate(HVQPlayer& p) const
{
    TakePlace(p);
    if (JoinsPlay(p))
        p.SetAssign(Assign::DEFEND);
    return true;
}

void SPAttack::PLInit(HVQPlayer& p) const { p.vDest = p.team->GetDefendPosition(p.iIDX, RestartZone(p)); }

/// Whenever he has reached a place he darts a few yards on, once the taker may run up.
bool SPAttack::PLUpdate(HVQPlayer& p) const
{
    if (TakePlace(p) && p.iAssTicks > kSizingUp && !IsInPlay())
    {
        p.vDest.x += Rand_GetRange(kPlayStream, 24) - YARDS(4);
        p.vDest.z += p.fAttackDir * (YARDS(3) + Rand_GetRange(kPlayStream, 9));
        p.vDest = Pitch::Inside(p.vDest, YARDS(6));
    }
    if (JoinsPlay(p))
        p.SetAssign(Assign::ATTACK);
    return true;
}

void SPMark::PLInit(HVQPlayer& p) const { ShadowHisMan(p); }

bool SPMark::PLUpdate(HVQPlayer& p) const
{
    ShadowHisMan(p);
    WalkToPlace(p);
    p.StrafeIf(p.fDestDist < YARDS(3), p.Dir2Pos(p.HisMan().vPos));
    if (JoinsPlay(p))
        p.SetAssign(Assign::DEFEND);
    return true;
}

void Wall::PLInit(HVQPlayer& p) const { p.SetFlags(PLYR_NOMARK); }

/// It stands for as long as a cross is in the air.
bool Wall::PLUpdate(HVQPlayer& p) const
{
    WalkToPlace(p);
    p.StrafeIf(p.fDestDist < YARDS(3), p.iBallDir);
    if (IsInPlay() && (Match::GetBallPhys().iBounced || Match::GetLastBallAction() != EBallAction::CROSS))
        p.SetAssign(Assign::DEFEND);
    return true;
}
}
