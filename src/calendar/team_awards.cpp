#include "calendar/best_eleven.h"
#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "competitions/leagues/league.h"
#include "goals/awards/season_awards.h"
#include "goals/awards/team_award.h"
#include "goals/weekly_targets_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
constexpr std::size_t kLeastMatches = 4; // of the league in a week
constexpr std::size_t kLeastCandidates = 30;
constexpr int kMatchesForSeason = 10;

/// The league's players who come into question, best first.
template <class Choose, class Score>
std::vector<Player*> GetCandidates(const League* league, Choose choose, const Score& score)
{
    std::vector<std::pair<int, Player*>> scored;
    for (Player* player : DataManager::Instance()->Players)
        if (player->_currentClub && player->_currentClub->_currentLeague == league && choose(*player))
            scored.emplace_back(score(*player), player);
    std::ranges::stable_sort(scored, std::greater(), &std::pair<int, Player*>::first);

    std::vector<Player*> candidates;
    for (const auto& [ignored, player] : scored)
        candidates.push_back(player);
    return candidates;
}

/// The one whose club took the most points, of equals the one whose club stands higher.
Staff* GetManagerOfTheWeek(const League& league, const std::vector<Fixture*>& matches)
{
    Staff* best = nullptr;
    int mostPoints = -1, rank = 0;
    for (const Club* club : league.GetLeagueTable())
    {
        Staff* manager = club->GetStaffMember(StaffType::Manager);
        if (!manager || manager->_staffID == Staff::kCaretaker)
            continue;
        const int points = PointsFrom(*club, matches);
        if (points > mostPoints || (points == mostPoints && club->_leagueRank < rank))
        {
            best = manager;
            mostPoints = points;
            rank = club->_leagueRank;
        }
    }
    return best;
}

int IdOf(const Staff* manager) { return manager ? manager->_staffID : -1; }
}

void GameController::CalculateTeamOfTheWeek(Club* myClub)
{
    const League* league = myClub ? myClub->_currentLeague : nullptr;
    if (!league)
        return;
    const Date today = DateManager::gameDate;
    const std::vector<Fixture*> matches =
        FixtureManager::GetAllFixturesForCompetitionBetweenDates(league->_compID, today.AddDays(-8), today.AddDays(-1));
    // After a weekend off only the Sunday before is left, whose matches have had their team already.
    if (std::ranges::none_of(matches, [&](const Fixture* match) { return match->_matchDate > today.AddDays(-8); }))
        return;
    const auto score = [](const Player& player) { return int{player._matchRating[0]}; };
    const std::vector<Player*> candidates = GetCandidates(
        league, [](const Player& player) { return player._lastClubMatchStartTime != -1; }, score);
    if (matches.size() < kLeastMatches || candidates.size() < kLeastCandidates)
        return;

    const BestEleven side = BestEleven::Choose(candidates, score);
    Staff* manager = GetManagerOfTheWeek(*league, matches);
    User().weeklyTargets.OnTeamOfTheWeekAnnounced(side.players, side.substitutes, manager);
    TeamAward::SetPendingTeamOfTheWeek(side.ToText(), side.formation, IdOf(manager));
}

void GameController::CalculateTeamOfTheSeason(Club* myClub)
{
    const League* league = myClub ? myClub->_currentLeague : nullptr;
    if (!league)
        return;
    const std::vector<Player*> candidates = GetCandidates(
        league, [](const Player& player) { return player._seasonStats._matchesPlayed > kMatchesForSeason; },
        SeasonAwards::GetPlayersSeasonScore);
    if (candidates.size() < kLeastCandidates)
        return;
    const BestEleven side = BestEleven::Choose(candidates, SeasonAwards::GetPlayersSeasonScore);
    TeamAward::SetPendingTeamOfTheSeason(side.ToText(), side.formation, IdOf(league->GetManagerOfTheSeason()));
}
