#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr float kCanHelpOut = 0.94f; // his rating at a position, as a share of his best

/// Puts out one side: everybody where he belongs, then the others into the gaps. Gives the places that stay empty.
std::vector<PlayingPosition> GapsOfNextSide(const Eleven& positions, std::vector<Player*>& players)
{
    std::vector<PlayingPosition> gaps;
    for (const PlayingPosition position : positions)
        if (std::erase(players, BestByTrade(players, position)) == 0)
            gaps.push_back(position);
    for (std::size_t i = gaps.size(); i-- > 0;)
    {
        const auto canHelpOut = [&](const Player& player) {
            return player.GetPositionalEffectiveness(gaps[i]) > kCanHelpOut;
        };
        if (std::erase(players, BestOf(players, canHelpOut)) > 0)
            gaps.erase(gaps.begin() + static_cast<std::ptrdiff_t>(i));
    }
    return gaps;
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
/// an exact number, it adds up the gaps of side after side until there are so many. The pool keeps who found no place.
std::vector<PlayingPosition> SquadController::GetRequirementsFromPlayers(FormationID formation,
                                                                         std::vector<Player*>& potentialPlayers,
                                                                         int exactRequirementsNeeded)
{
    const Eleven positions = PositionsOf(formation);
    const auto exact = static_cast<std::size_t>(std::max(exactRequirementsNeeded, 0));
    std::vector<PlayingPosition> missing = GapsOfNextSide(positions, potentialPlayers);
    if (missing.empty() || missing.size() < exact)
        std::ranges::copy(GapsOfNextSide(positions, potentialPlayers), std::back_inserter(missing));
    if (exact == 0)
        return missing;

    // Beyond two sides any gap will do; in the order of the team sheet it would always be the goal.
    while (missing.size() < exact)
    {
        std::vector<PlayingPosition> gaps = GapsOfNextSide(positions, potentialPlayers);
        Utils::Shuffle(gaps);
        missing.insert(missing.end(), gaps.begin(), gaps.end());
    }
    missing.resize(exact);
    return missing;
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
