#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/table_row.h"
#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Terms;

int Club::GetCurrentUnbeatenStreak(int fromlastNumGames) const
{
    int streak = 0;
    for (const Fixture* match : FixtureManager::GetLastXFixturesForClub(_clubID, fromlastNumGames, false))
    {
        const Club* winner = match->GetWinner();
        if (winner && winner != this)
            break;
        ++streak;
    }
    return streak;
}

void Club::SetCurrentLeague(League* league)
{
    _currentLeague = league;
    UpdateAllLeagueSuspensionsToActiveLeague();
    ResetJobDifficulty();
}

bool Club::IsSeasonOver() const { return _currentLeague && _currentLeague->AllPlayed(); }
bool Club::HasLeagueToPlayIn() const { return _currentLeague && !(IsSeasonOver() && IsLeavingTheLeagues()); }

namespace
{
/// Halfway through the season a manager who is too good for his players says that the board asks too much: the club
/// stands far behind its target, in places and in points.
bool ManagerFindsTargetTooHard(Club& club)
{
    constexpr int kPlacesBehind = 3, kPointsBehind = 7, kTooGood = 2;
    const League* league = club._currentLeague;
    if (&club != MyClub() || IsFootballRole(User().userRole) || !league ||
        club._leagueInfo.played != league->GetTeamCount() / 2)
        return false;
    const int target = club.GetExpectedFinishLowerBound();
    const std::vector<Club*> table = league->GetLeagueTable();
    if (target < 1 || target > static_cast<int>(table.size()) || club._leagueRank <= target + kPlacesBehind)
        return false;
    const Club* rival = table[static_cast<std::size_t>(target - 1)];
    return rival->_leagueInfo.points - club._leagueInfo.points >= kPointsBehind &&
           club.GetClubRating() < club.GetStaffMember(StaffType::Manager)->GetRating() - kTooGood;
}
}

void Club::AddLeagueResult(int goalsFor, int goalsAgainst)
{
    CountInRow(_leagueInfo, goalsFor, goalsAgainst);
    LeagueInfoUpdated.Raise();

    if (ManagerFindsTargetTooHard(*this))
        TickerTapeList::NewMessage(GetStaffMember(StaffType::Manager), TickerTapePanelType::ManagerTargetsToHard,
                                   "ButtonOkay", "ViewExpectations", 1);
}

int Club::GetExpectedFinishLowerBound() const
{
    return GetExpectedFinishLowerBound(GetExpectedFinish(_expectedRank, _tier, _countryID), _tier, _countryID);
}

int Club::GetRankDifference() const { return _leagueRank - GetExpectedFinishLowerBound(); }

void Club::UpdateSeasonStats(int result, int attendance, bool hosting, int goalsScored, float xG, float xGAgainst,
                             int shotsOnTarget, int shotsOffTarget, int successfulPasses, int failedPasses,
                             int attemptedCrosses, float possession, CompetitionID compID)
{
    SeasonStats& season = _seasonStats;
    ++season.played;
    season.won += result == 1;
    season.drawn += result == 0;
    season.lost += result == -1;
    if (hosting)
    {
        season.highestAttendance = std::max(season.highestAttendance, attendance);
        if (season.lowestAttendance == 0 || attendance < season.lowestAttendance)
            season.lowestAttendance = attendance;
    }
    season.goalsScored[compID] += goalsScored;
    season.xG += xG;
    season.xGAgainst += xGAgainst;
    season.shotsOnTarget += shotsOnTarget;
    season.shotsOffTarget += shotsOffTarget;
    season.successfulPasses += successfulPasses;
    season.failedPasses += failedPasses;
    season.attemptedCrosses += attemptedCrosses;
    season.possession += possession;
}

void Club::ResetSeasonStats() { _seasonStats = {}; }

float Club::GetTotalXG() const { return _seasonStats.xG; }
float Club::GetTotalXGAgainst() const { return _seasonStats.xGAgainst; }
float Club::GetAverageXG() const { return _seasonStats.played > 0 ? _seasonStats.xG / _seasonStats.played : 0; }

/// In competitive matches, and without shoot-outs.
void Club::GetGoalsScoredAndConcededThisSeason(int& goalsScored, int& goalsConceded) const
{
    goalsScored = goalsConceded = 0;
    for (const Fixture* match : FixtureManager::GetAllFixturesForClub(this))
        if (match->IsCompetitive())
        {
            const bool isHome = match->_homeTeam == this;
            (isHome ? goalsScored : goalsConceded) += match->_homeScore - match->_homePenalties;
            (isHome ? goalsConceded : goalsScored) += match->_awayScore - match->_awayPenalties;
        }
}

/// Starts the records afresh, but for the titles, which the competitions remember.
void Club::ResetHistoryStats()
{
    using ID = CompetitionID;
    _clubHistoryStats.Reset();

    CompetitionHistoryManager& history = User().competitionHistoryManager;
    std::vector<ID> cups = {ID::ChampionsLeague, ID::EuropaLeague, ID::EuropaConference, ID::Copa,
                            ID::ClubWC,          ID::SuperCup};
    for (int tier = 1; tier <= CompetitionManager::GetCupCountForCountry(_countryID); ++tier)
        cups.push_back(CompetitionManager::GetCupID(_countryID, tier));
    for (const ID cup : cups)
        if (const std::vector<int>* winners = history.GetCupWinners(cup))
            CheckForCompetitionWinsAndIncreaseStats(*winners, true);
    for (int tier = 1; tier <= CompetitionManager::GetLeagueCountForCountry(_countryID); ++tier)
        if (const std::vector<int>* winners =
                history.GetLeagueWinners(CompetitionManager::GetLeagueID(_countryID, tier)))
            CheckForCompetitionWinsAndIncreaseStats(*winners, false);
}

void Club::CheckForCompetitionWinsAndIncreaseStats(const std::vector<int>& winners, bool isCupNotLeague)
{
    std::uint8_t& titles = isCupNotLeague ? _clubHistoryStats._cupsWon : _clubHistoryStats._leaguesWon;
    titles += std::ranges::count(winners, _clubID);
}

namespace
{
/// "W   D   L", the latest match first.
std::string FormOf(const Club& club, const FixtureManager::Fixtures& matches)
{
    std::string form;
    for (const Fixture* match : matches)
    {
        const Club* winner = match->GetWinner();
        if (!form.empty())
            form += "   ";
        form += Terms::Get(!winner ? "DrawnShort" : winner == &club ? "WonShort" : "LostShort");
    }
    return form;
}
}

std::string Club::GetForm(int count) const
{
    std::string form;
    for (const Fixture* match : FixtureManager::GetLastXFixturesForClub(_clubID, count, true))
        form += match->GetResultFor(this);
    return form;
}

std::string Club::GetMatchHistory(int count, int& goalsScored, int& goalsConceded) const
{
    goalsScored = goalsConceded = 0;
    const FixtureManager::Fixtures matches = FixtureManager::GetLastXFixturesForClub(_clubID, count, false);
    for (const Fixture* match : matches)
    {
        const bool isHome = match->_homeTeamID == _clubID;
        goalsScored += isHome ? match->HomeGoals() : match->AwayGoals();
        goalsConceded += isHome ? match->AwayGoals() : match->HomeGoals();
    }
    return FormOf(*this, matches);
}

/// -1 before so many matches were played.
int Club::GetPointsEarnedInLastXGames(int numGames, bool leagueOnly) const
{
    const FixtureManager::Fixtures matches =
        leagueOnly && _currentLeague
            ? FixtureManager::GetLastXFixturesForClubAndCompetition(_clubID, _currentLeague->_compID, numGames)
            : FixtureManager::GetLastXFixturesForClub(_clubID, numGames, false);
    return static_cast<int>(matches.size()) < numGames ? -1 : PointsFrom(*this, matches);
}
