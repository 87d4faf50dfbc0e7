#include "goals/awards/season_awards.h"

#include "competitions/leagues/league.h"
#include "goals/achievement_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

namespace
{
using Achievement = AchievementManager::Achievement;

constexpr int kMatchesForScore = 24;
constexpr int kYoung = 21;

/// The first of the players with the highest value; those with none don't count.
template <class Value>
Player* GetBest(const std::vector<Player*>& players, Value value)
{
    const auto best = std::ranges::max_element(players, {}, value);
    return best != players.end() && value(*best) > 0 ? *best : nullptr;
}

template <class Person>
void Honour(const Person* winner, Achievement achievement)
{
    if (winner && winner->_currentClub && winner->_currentClub == MyClub())
        AchievementManager::UnlockAchievement(achievement);
}
}

SeasonAwards SeasonAwards::GetBestOfLeagueWinners(const League& league)
{
    const auto leagueGoals = [](const Player* player) { return int{player->_seasonStats._leagueGoals}; };
    const auto starAwards = [](const Player* player) { return int{player->_seasonStats._starPlayer}; };
    const std::vector<Player*> players = league.GetLeaguePlayers();
    std::vector<Player*> young;
    std::ranges::copy_if(players, std::back_inserter(young),
                         [](const Player* player) { return player->GetAge() <= kYoung; });

    SeasonAwards awards{league.GetManagerOfTheSeason(), GetBest(players, leagueGoals), GetBest(players, starAwards),
                        GetBest(young, starAwards)};
    if (!awards.bestYoungPlayer)
        awards.bestYoungPlayer = GetBest(young, [](const Player* player) { return player->GetRoundedOverallRating(); });

    Honour(awards.manager, Achievement::ManagerOfTheYear);
    Honour(awards.bestPlayer, Achievement::PlayerOfTheYear);
    Honour(awards.bestYoungPlayer, Achievement::YoungPlayerOfTheYear);
    return awards;
}

int SeasonAwards::GetPlayersSeasonScore(const Player& player)
{
    const PlayerSeasonStats& season = player._seasonStats;
    if (!player._currentClub || !player._currentClub->_currentLeague || season._matchesPlayed <= kMatchesForScore)
        return -1;
    const int cleanSheets = player._position == PlayingPosition::GK ? season._fouls : 0;
    return player.GetRoundedOverallRating() + 4 * season._starPlayer +
           2 * (season._leagueGoals + season._nlGoals + season._assists + cleanSheets);
}

std::vector<Player*> SeasonAwards::GetPlayersOfTheYear(int numPlayers)
{
    std::vector<Player*> best;
    std::ranges::copy_if(DataManager::Instance()->Players, std::back_inserter(best), [](const Player* player) {
        return GetPlayersSeasonScore(*player) >= 0 && player->_currentClub->_currentLeague->_tier == 1;
    });
    std::ranges::stable_sort(best, std::greater(), [](const Player* player) {
        return std::pair(GetPlayersSeasonScore(*player), player->GetRoundedOverallRating());
    });
    best.resize(std::min(best.size(), static_cast<std::size_t>(numPlayers)));
    return best;
}
