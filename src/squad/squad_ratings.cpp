#include "engine/core/numbers.h"
#include "goals/achievement_manager.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
template <class Value>
float Average(const std::vector<Player*>& players, Value value)
{
    float sum = 0;
    for (const Player* player : players)
        sum += std::invoke(value, *player);
    return players.empty() ? 0 : sum / static_cast<float>(players.size());
}
}

/// A club is as good as its best fifteen players.
int SquadController::GetClubRating() const
{
    constexpr std::size_t kPlayersWhoCount = 15;
    std::vector<Player*> best = _allPlayers;
    const std::size_t count = std::min(best.size(), kPlayersWhoCount);
    std::ranges::partial_sort(best, best.begin() + static_cast<std::ptrdiff_t>(count), std::greater(),
                              &Player::_overall);
    best.resize(count);
    const float rating = Average(best, &Player::_overall);
    if (rating >= 90 && _club == MyClub())
        AchievementManager::UnlockAchievement(AchievementManager::Achievement::Have90PlusRatedSquad);
    return engine::Truncate(rating);
}

float SquadController::GetSquadFitness() const
{
    std::vector<Player*> firstString;
    std::ranges::copy_if(_allPlayers, std::back_inserter(firstString),
                         [](const Player* player) { return player->_squadStatus == SquadStatus::FirstString; });
    return Average(firstString, &Player::_fitness);
}

float SquadController::GetSquadMorale() const { return Average(_allPlayers, &Player::_morale); }

/// The characters of the squad, in which the weakest and the captain weigh most, and its mood.
float SquadController::GetDressingRoomRating() const
{
    int sum = 0, lowest = 100;
    for (const Player* player : _allPlayers)
    {
        sum += player->_personality;
        lowest = std::min<int>(lowest, player->_personality);
    }
    const Player* captain = GetCaptain();
    const int leader = captain ? captain->_personality : 0;
    const float character =
        static_cast<float>(lowest * 6 + sum + leader * 4) / static_cast<float>(GetPlayerCount() + 10);
    return character * (GetSquadMorale() * 0.005f + 0.65f);
}

/// A good dressing room improves strong characters most, a bad one spoils weak characters most.
void SquadController::UpdateDressingRoom()
{
    const float rating = GetDressingRoomRating();
    for (Player* player : _allPlayers)
    {
        const float character = player->_personality / 100.0f;
        if (rating > 50)
            player->AdjustBehaviourByAmount(rating / 200 * character);
        else if (rating < 50)
            player->AdjustBehaviourByAmount(-(100 - rating) / 200 * (1 - character));
    }
}

void SquadController::SendPlayersToFitnessCamp()
{
    for (Player* player : _allPlayers)
        if (!player->IsInjured() && player->_fitness < 92)
            player->_fitness = std::min(player->_fitness * 1.16f, 95.0f);
}

/// Players greet a famous name at a small club, and frown on a small name at a famous club.
void SquadController::AdjustSquadMoraleForAnyClubMode()
{
    const float stepDown = User().GetRating() - _club->GetClubRating();
    for (Player* player : _allPlayers)
        player->_morale = std::clamp(player->_morale + stepDown, 45.0f, 85.0f);
}

float SquadController::GetLastMatchStarPlayer(const Fixture& fixture, const Player* excludePlayer,
                                              Player*& bestPlayer) const
{
    const bool isU23 = fixture._fixtureType == FixtureType::U23;
    std::vector<Player*> played = isU23 ? _lastStartingU23Eleven : _lastStartingEleven;
    for (Player* substitute : isU23 ? _lastStartingU23Subs : _lastStartingSubs)
        if (substitute && substitute->_lastClubMatchStartTime >= 0)
            played.push_back(substitute);

    bestPlayer = nullptr;
    float best = -1;
    int bestGoals = 0;
    for (Player* player : played)
    {
        if (!player || player == excludePlayer)
            continue;
        const float points = player->_matchRating[0] / 100.0f;
        const int goals = player->_lastMatchStats._goals * 2 + player->_lastMatchStats._assists;
        if (points < best || (points == best && goals <= bestGoals))
            continue;
        bestPlayer = player;
        best = points;
        bestGoals = goals;
    }
    return best;
}
