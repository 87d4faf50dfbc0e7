// Where ball and players stand when the picture cuts to the pitch: in open play, at a corner, a free kick, a penalty.
#include "pitch/match/director.h"
#include "pitch/match/match.h"

namespace HVQEngine
{
void Match::FindBallZones()
{
    for (HVQTeam& team : pTeams)
    {
        team.iBallZone = team.iBallZoneDropTimer = 0;
        team.UpdateBallZone();
    }
}

void Match::SetMatchStart(Vector3 ballp, int iPossessionTeam)
{
    SetState(EMatchState::PLAY);
    pBall.Reset();
    pBall.SetPosition(ballp);
    SetPossessionTeam(iPossessionTeam, false);
    FindBallZones();
    GetPossessionTeam().SetFormation();
    GetDefendingTeam().SetFormationD();
    WarpPlayers(false);
}

void Match::SetMatchStateOpenPlay(int teamPoss, int playerStart, Vector3 ballp, bool turnover)
{
    SetState(state);
    if (turnover)
        ballp = Pitch::Inside(ballp - Vector3(0, 0, YARDS(5)), YARDS(2));
    pBall.SetPosition(ballp);
    pBall.Update();
    FindBallZones();
    SetPossessionTeam(teamPoss, true);
    WarpPlayers(true);
    if (turnover)
    {
        SetPossessionTeam(1 - teamPoss, true);
        Director::EndCurrent();
    }
    BringReceiversNear(GetPossessionTeam());

    HVQPlayer& starter = *GetPossessionTeam().pPlayers[playerStart];
    starter.vFormPos = (3.0f * ballp + starter.vFormPos) / 4.0f;
    pBall.SetPosition(starter.vFormPos);
    starter.vFormPos.z -= 1.25f * starter.fAttackDir;
    float roll = 0.2f;                           // at his feet, a little faster than he is
    if (Director::GetTouchRemainingCount() == 1) // a shot and nothing else: he runs on to a ball that is laid back
    {
        starter.vFormPos.z -= YARDS(6) * starter.fAttackDir;
        roll = -0.1f;
    }
    pBall.pBallPhys.vVelocity.z = roll * starter.fAttackDir;
    pBallQ.Reset();
    WarpPlayers(true);
    starter.SetAssign(Assign::POSSESSION);
    SetInMotion();
}

/// Play is under way when the picture cuts to it: the attackers come up the pitch, the defenders drop back before them.
void Match::SetInMotion()
{
    constexpr float kComingUp = 0.8f, kDroppingBack = 0.5f;
    const int way = GetPossessionTeam().iAttackDirFull;
    for (HVQPlayer* player : GetPossessionTeam().Outfield())
        player->SetOff(way, way, kComingUp);
    for (HVQPlayer* player : GetDefendingTeam().Outfield())
        player->SetOff(way, player->iFacing, kDroppingBack);
}

/// Whoever will get the ball starts halfway to where he gets it, but not offside.
void Match::BringReceiversNear(HVQTeam& team)
{
    using enum EEventFlags;
    for (const PossessionPhase& touch : Director::list)
    {
        if (!touch.TestActionFlags(Pass | Cross | Clearance | Parry) ||
            touch.TestOutcomeFlags(Director::kPhaseEnds | Turnover))
            continue;
        HVQPlayer& receiver = *team.pPlayers[touch.targetPlayerIndex];
        receiver.vFormPos = (receiver.vFormPos + Director::BallAction(touch)) / 2.0f;
        receiver.PlayerUtils_Offside(receiver.vFormPos.z);
    }
}

void Match::PenaltySetupShared(int teamPoss)
{
    const Vector3 spot = Pitch::PenaltySpot(pTeams[teamPoss].fAttackDir);
    pBall.SetPosition(spot);
    SetPossessionTeam(teamPoss, true);
    WarpPlayers(true);
    Referee::Award({EAward::RAW_FOUL, spot, teamPoss, 5, 1});
    for (HVQTeam& team : pTeams)
        team.Update();
    SetState(EMatchState::PENALTY);
}

void Match::SetMatchStatePenalty(int teamPoss)
{
    PenaltySetupShared(teamPoss);
    WarpPlayers(false);
}

/// The others watch from the halfway line, and stay there.
void Match::SetMatchStatePenaltyShootout(int teamPoss)
{
    PenaltySetupShared(teamPoss);
    for (HVQPlayer& player : pPlayers)
        if (player.iAssign == Assign::FORMATIONA || player.iAssign == Assign::FORMATIOND)
        {
            player.vDest = {player.fAttackDir * (8 + 2.5f * player.iIDX), 0, 0};
            player.SetAssign(Assign::IDLE);
        }
    WarpPlayers(false);
}

void Match::SetMatchStateCorner(int teamPoss, Vector3 ballp)
{
    const Vector3 flag(ballp.x > 0 ? Pitch::GetRight() : Pitch::GetLeft(), 0,
                       ballp.z > 0 ? Pitch::GetTop() : Pitch::GetBottom());
    StartDeadBall(teamPoss, flag, EMatchState::CORNER);
}

/// From the side to which it goes. An opponent who is going to get it lurks outside the box.
void Match::SetMatchStateGoalKick(const PossessionPhase& kick)
{
    constexpr float kLurks = YARDS(5);
    const Vector3 target = Director::BallAction(kick);
    const float end = -pTeams[kick.team].fAttackDir;
    StartDeadBall(kick.team, Pitch::GoalKickSpot(target.x > 0 ? 1 : -1, end), EMatchState::GOALKICK);
    if (!kick.TestOutcomeFlags(EEventFlags::Turnover))
        return;
    HVQPlayer& thief = *pTeams[1 - kick.team].pPlayers[kick.targetPlayerIndex];
    thief.vDest = target + kLurks * Normalized(OnGround(thief.vDest - target));
    thief.vDest.z = std::min(thief.vDest.z * end, Pitch::GetTop() - YARDS(19)) * end;
    WarpPlayers(false);
}

void Match::StartDeadBall(int teamPoss, Vector3 ballp, EMatchState restart)
{
    pBall.Reset();
    pBall.SetPosition(ballp);
    pBall.Update();
    for (HVQTeam& team : pTeams)
        team.SetFormation();
    FindBallZones();
    SetPossessionTeam(teamPoss, true);
    WarpPlayers(true);
    Referee::SetAwardPosition(ballp);
    SetState(restart);
    WarpPlayers(false);
}
}
