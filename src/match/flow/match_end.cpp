#include "career/rate_app_manager.h"
#include "competitions/competition_manager.h"
#include "goals/weekly_targets_controller.h"
#include "match/match_day.h"
#include "match/match_engine.h"
#include "messages/club/injury_reports.h"
#include "messages/club/players_records.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
void AddToCareer(Staff* manager, int result)
{
    if (!manager)
        return;
    StaffCareerStats& career = manager->_careerStats;
    ++(result > 0 ? career._matchesWon : result < 0 ? career._matchesLost : career._matchesDrawn);
}
}

/// All that comes of a match, however it was played. The kicks of a shoot-out decide it, but are nobody's goals.
void MatchEngine::MatchEnded(bool skipChecks)
{
    Fixture& fixture = *_activeFixture;
    _matchActive = false;
    fixture._played = true;
    EndMatchSpeedBoost();
    MatchEnded_Event.Raise();
    _isSkipping = false;

    winner = fixture.GetWinner();
    loser = fixture.GetLoser();
    const int users = UsersSide();
    if (users >= 0 && ResultOf(users) > 0)
    {
        if (forceLossSetThisMatch)
            MatchDay::SetForcedLoss(false);
        if (playerClubWasBehind)
            User().weeklyTargets.OnWinAfterBeingBehind();
    }
    attendance = fixture.GetAttendance(HasPayingCrowd());
    EndOfMatch_Event.Raise();

    fixture.SetMatchStats(GetTeamStats(true), GetTeamStats(false));
    if (fixture.IsCompetitive())
        ReportCompetitiveResult(skipChecks);
    else if (users >= 0 && fixture._fixtureType == FixtureType::Friendly)
        ReportInjuries(*_teams[users]->_club, true);
    if (users >= 0 && fixture._fixtureType != FixtureType::U23)
    {
        _teams[users]->_club->CheckForNextFixtureMessages();
        User().weeklyTargets.OnMatchFinished(&fixture);
    }

    Player* star = fixture.GetStarPlayer();
    for (int team = 0; team < 2; ++team)
    {
        Club& club = *_teams[team]->_club;
        club._squadController->PostMatchUpdate(fixture._compID, GetMatchTime(), star, _teams[1 - team]->_stats._goals);
        if (fixture._fixtureType != FixtureType::Friendly)
            AddToCareer(club.GetStaffMember(StaffType::Manager), ResultOf(team));
        _teams[team]->planAlteredPreMatch = false;
    }
    if (users >= 0 && fixture.IsCompetitive()) // only now do the players' figures hold this match
        KeepPlayersRecords(*_teams[users]->_club);
}

void MatchEngine::ReportCompetitiveResult(bool skipChecks)
{
    Fixture& fixture = *_activeFixture;
    const int users = UsersSide();
    UpdateSeasonStats(0);
    UpdateSeasonStats(1);
    for (int team = 0; team < 2; ++team)
        if (team == users)
            MoraleManager::UpdateMoralePostMatch(&fixture);
        else
            MoraleManager::UpdateAIMoralePostMatch(_teams[team]->_club, &fixture);
    if (users < 0)
        return CompetitionManager::ReportMatchResult(fixture, skipChecks);

    const int result = ResultOf(users);
    User().AddResultToRecords(result, fixture._fixtureType == FixtureType::League, _teams[users]->_stats._goals,
                              _teams[1 - users]->_stats._goals);
    User().AdjustReputation(result == 0 ? 0.0005f : 0.001f * result, true);
    if (result == 1)
        RateAppManager::IncreaseCustomEvents();
    CompetitionManager::ReportMatchResult(fixture, skipChecks);
    _teams[users]->_club->CheckForPostMatchMessages(result, MatchDur / 10, _playerMeddlingCost);
}

/// Of the ball they share a thousand parts, however long they played.
void MatchEngine::UpdateSeasonStats(int team)
{
    const MatchStats &ours = _teams[team]->_stats, &theirs = _teams[1 - team]->_stats;
    const float possession = 1000 * ours._possession / std::max(ours._possession + theirs._possession, 1.0f);
    const bool isHost = team == 0 && CompetitionManager::GetRevenueType(*_activeFixture) != RevenueType::Neutral;
    _teams[team]->_club->UpdateSeasonStats(ResultOf(team), attendance, isHost, ours._goals, ours._expectedGoals,
                                           theirs._expectedGoals, ours._shotsOnTarget, ours._shotsOffTarget,
                                           ours._successfulPasses, ours._failedPasses, ours._attemptedCrosses,
                                           possession, _activeFixture->_compID);
}

int MatchEngine::ResultOf(int team) const { return (_teams[team]->_club == winner) - (_teams[team]->_club == loser); }

void MatchEngine::WriteScore()
{
    _activeFixture->_homeScore = _hGoals;
    _activeFixture->_awayScore = _aGoals;
}

/// From the moment at which the user isn't winning a match that counts, leaving it loses it.
void MatchEngine::GuardAgainstLeaving()
{
    if (_forceLoss || forceLossSetThisMatch || simmingSkippedFixture || !_activeFixture->IsCompetitive() ||
        UsersSide() < 0)
        return;
    forceLossSetThisMatch = true;
    MatchDay::SetForcedLoss(true);
}
