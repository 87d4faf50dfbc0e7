#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

namespace
{
constexpr float kCanHelpOut = 0.94f; // his rating at a position, as a share of his best

struct Lineup
{
    std::array<Player*, 11> players{};
    bool isShort = false; // nobody is left who could help out
};

/// Puts out one side: everybody where he belongs, then the others into the gaps.
Lineup TakeSide(const Eleven& positions, std::vector<Player*>& players)
{
    Lineup side;
    const auto take = [&](std::size_t slot, Player* player) {
        side.players[slot] = player;
        std::erase(players, player);
    };
    for (std::size_t slot = 0; slot < positions.size(); ++slot)
        take(slot, BestOf(players, [&](const Player& player) { return player._position == positions[slot]; }));
    for (std::size_t slot = positions.size(); slot-- > 0;)
    {
        if (side.players[slot])
            continue;
        take(slot, BestOf(players, [&](const Player& player) {
                 return player.GetPositionalEffectiveness(positions[slot]) > kCanHelpOut;
             }));
        side.isShort |= !side.players[slot];
    }
    return side;
}

std::vector<Player*> YoungPlayersInReserve(const std::vector<Player*>& squad)
{
    std::vector<Player*> young;
    std::ranges::copy_if(squad, std::back_inserter(young), [](const Player* player) {
        return player->_squadStatus != SquadStatus::FirstString && player->_squadStatus != SquadStatus::Reserves &&
               player->GetAge() < 24;
    });
    return young;
}
}

/// The positions that lack a player: those of the first of two sides that isn't complete, none when both are. Asked for
/// an exact number, it goes on to further sides until one of them lacks so many. The pool keeps who found no place.
std::vector<PlayingPosition> SquadController::GetRequirementsFromPlayers(FormationID formation,
                                                                         std::vector<Player*>& potentialPlayers,
                                                                         int exactRequirementsNeeded)
{
    const Eleven positions = PositionsOf(formation);
    const std::size_t exact = std::clamp<std::size_t>(std::max(exactRequirementsNeeded, 0), 0, positions.size());
    for (int sides = 1; exact > 0 || sides <= 2; ++sides)
    {
        const Lineup side = TakeSide(positions, potentialPlayers);
        std::vector<PlayingPosition> missing;
        for (std::size_t slot = 0; slot < positions.size() && (exact == 0 || missing.size() < exact); ++slot)
            if (!side.players[slot])
                missing.push_back(positions[slot]);
        if (side.isShort && missing.size() >= exact)
            return missing;
    }
    return {};
}

std::vector<PlayingPosition> SquadController::GetU23Requirements(StaffType useStaffFormation)
{
    const Staff* coach = _club->GetStaffMember(useStaffFormation);
    if (!coach || !_club->GetStaffMember(StaffType::U23Manager) || GetPlayerCount() >= GetTargetSquadSize())
        return {};
    std::vector<Player*> young = YoungPlayersInReserve(_allPlayers);
    return GetRequirementsFromPlayers(coach->_preferredFormation, young, 0);
}

/// A small academy counts on the young players of the first team.
std::vector<PlayingPosition> SquadController::GetAcademyRequirements(FormationID formation)
{
    constexpr std::size_t kSmallAcademy = 2;
    std::vector<Player*> pool = YouthManager::GetSecondYearScholars();
    std::ranges::copy(YouthManager::GetFirstYearScholars(), std::back_inserter(pool));
    if (pool.size() <= kSmallAcademy)
        std::ranges::copy(YoungPlayersInReserve(_allPlayers), std::back_inserter(pool));
    return GetRequirementsFromPlayers(formation, pool, 0);
}

std::vector<PlayingPosition> SquadController::GetBestPositionsToCreateNext() const
{
    std::vector<PlayingPosition> missing;
    for (auto position = PlayingPosition::GK; !_allPlayers.empty() && position < PlayingPosition::Count;
         position = static_cast<PlayingPosition>(static_cast<int>(position) + 1))
        if (std::ranges::count(_allPlayers, position, &Player::_position) == 0)
            missing.push_back(position);
    return missing;
}
