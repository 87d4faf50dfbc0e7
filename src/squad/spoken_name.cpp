#include "squad/spoken_name.h"

#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

std::string SpokenName(const Player& player)
{
    const std::string surname = player.GetSurnameOnly();
    const Club* club = player.HomeClub();
    const bool hasNamesake =
        club && std::ranges::any_of(club->_squadController->_allPlayers, [&](const Player* teamMate) {
            return teamMate != &player && teamMate->GetSurnameOnly() == surname;
        });
    return hasNamesake ? player._playerName : surname;
}

std::string SpokenName(const Staff& staff) { return staff.GetSurnameOnly(); }
