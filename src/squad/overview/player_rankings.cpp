#include "squad/overview/player_rankings.h"

#include "competitions/competition_manager.h"
#include "squad/overview/highest.h"
#include "squad/squad_controller.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"

#include <limits>

namespace
{
/// Something out of nothing is more than any share.
float ShareOf(int part, int whole)
{
    if (whole == 0)
        return part == 0 ? 0 : std::numeric_limits<float>::infinity();
    return static_cast<float>(part) / static_cast<float>(whole);
}

template <class Measure>
Player* BestAbove(const Club& club, float bar, Measure measure)
{
    const std::vector<Player*> best = HighestFirst(club._squadController->_allPlayers, measure, 1);
    return !best.empty() && static_cast<float>(std::invoke(measure, best.front())) > bar ? best.front() : nullptr;
}
}

int PlayerRankings::GoalsOf(const Player& player)
{
    return player._seasonStats._leagueGoals + player._seasonStats._nlGoals;
}

float PlayerRankings::FigureOf(const Player& player, StatType statistic)
{
    const PlayerSeasonStats& season = player._seasonStats;
    switch (statistic)
    {
    case StatType::Played:
        return season._matchesPlayed;
    case StatType::Assists:
        return season._assists;
    case StatType::Shots:
        return season._shots;
    case StatType::Goals:
        return season._leagueGoals;
    case StatType::GoalsPerGame:
        return ShareOf(season._leagueGoals, season._matchesPlayed);
    case StatType::StarPlayer:
        return season._starPlayer;
    case StatType::PassingAccuracy:
        return 100 * ShareOf(season._successfulPasses, season._successfulPasses + season._failedPasses);
    case StatType::CleanSheets:
    case StatType::Fouls:
        break;
    }
    return season._fouls;
}

std::vector<Player*> PlayerRankings::OfLeague(Country country, int tier, StatType statistic)
{
    std::vector<Player*> players;
    for (const Club* club : DataManager::Instance()->Clubs)
        if (club->GetCountry() == country && club->GetTier(false) == tier)
            std::ranges::copy(club->_squadController->_allPlayers, std::back_inserter(players));
    if (statistic == StatType::CleanSheets)
        std::erase_if(players, [](const Player* player) { return player->_position != PlayingPosition::GK; });
    const auto rank = [=](const Player* player) {
        return std::pair(FigureOf(*player, statistic), player->_seasonStats._matchesPlayed > 0);
    };
    return HighestFirst(std::move(players), rank, 20);
}

std::vector<Country> PlayerRankings::ActiveCountries()
{
    std::vector<Country> countries;
    for (const auto& league : CompetitionManager::Leagues)
        if (std::ranges::count(countries, league->_country) == 0)
            countries.push_back(league->_country);
    return countries;
}

PlayerRankings::Standouts::Standouts(const Club& club)
{
    constexpr int kMatchesToJudge = 4;
    topScorer = BestAbove(club, 0, [](const Player* player) { return GoalsOf(*player); });
    topAssister = BestAbove(club, 0, [](const Player* player) { return player->_seasonStats._assists; });
    topPerformer =
        club._leagueInfo.played < kMatchesToJudge ? nullptr : BestAbove(club, 7, &Player::GetAverageMatchRating);
    mostAppearances = BestAbove(club, 5, [](const Player* player) { return player->_seasonStats._matchesPlayed; });
}

/// The under-23s are away too: a youngster far below the rest is taken to be one of them.
std::vector<Player*> PlayerRankings::NationalSquad(Country nation)
{
    constexpr int kOldestYoungster = 22, kFarBelow = 10;
    std::vector<Player*> squad = PlayersWho([=](const Player& player) {
        return player._onInternationalDuty && player._countryID == nation &&
               player._squadStatus != SquadStatus::Prospects;
    });
    std::ranges::stable_sort(squad, {}, &Player::_position);

    int sum = 0;
    for (const Player* player : squad)
        sum += player->GetRoundedOverallRating();
    const int mean = sum / std::max(static_cast<int>(squad.size()), 1);
    std::erase_if(squad, [=](const Player* player) {
        return player->GetRoundedOverallRating() < mean - kFarBelow && player->GetAge() <= kOldestYoungster;
    });
    return squad;
}
