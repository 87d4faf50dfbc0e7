#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

void SquadController::BoostSquadFitness()
{
    for (Player* player : _allPlayers)
        if (!player->IsInjured())
            player->_fitness = 99;
}

void SquadController::BoostSquadFitnessByAmount(float amount)
{
    for (Player* player : _allPlayers)
        if (!player->IsInjured())
            player->ApplyFitnessChange(amount);
}

void SquadController::BoostSquadSharpnessByAmount(float amount)
{
    for (Player* player : _allPlayers)
        if (!player->IsInjured())
            player->AdjustMatchSharpness(amount);
}

void SquadController::BoostSquadBehaviourByAmount(float amount)
{
    for (Player* player : _allPlayers)
        player->AdjustBehaviourByAmount(amount);
}

void SquadController::BoostSquadMoraleByAmount(float amount)
{
    for (Player* player : _allPlayers)
        player->_morale = std::min(player->_morale + amount, 100.0f);
}

/// Players greet a famous name at a small club, and frown on a small name at a famous club.
void SquadController::AdjustSquadMoraleForAnyClubMode()
{
    const float stepDown = User().GetRating() - _club->GetClubRating();
    for (Player* player : _allPlayers)
        player->_morale = std::clamp(player->_morale + stepDown, 45.0f, 85.0f);
}

void SquadController::SendPlayersToFitnessCamp()
{
    for (Player* player : _allPlayers)
        if (!player->IsInjured() && player->_fitness < 92)
            player->_fitness = std::min(player->_fitness * 1.16f, 95.0f);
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
