#include "squad/eleven.h"
#include "squad/shirt_numbers.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

namespace
{
constexpr float kPlaysItWell = 0.93f; // his rating at a position, as a share of his best

bool Plays(const Player& player, PlayingPosition position)
{
    return player._position == position || player._secondaryPosition == position;
}

/// Every place goes to the best man for it by trade, unless somebody who plays there as well is clearly better.
FirstTeam PickFirstTeam(const Eleven& positions, std::vector<Player*>& undecided)
{
    FirstTeam team{};
    for (std::size_t i = 0; i < positions.size(); ++i)
    {
        const PlayingPosition position = positions[i];
        team[i] = BestOf(undecided, [position](const Player& player) {
            return position == PlayingPosition::GK ? player._position == position : Plays(player, position);
        });
        std::erase(undecided, team[i]);
    }
    for (std::size_t i = positions.size(); i-- > 0;)
    {
        const PlayingPosition position = positions[i];
        Player* rival = BestOf(undecided, [position](const Player& player) {
            return player.GetPositionalEffectiveness(position) > kPlaysItWell;
        });
        if (rival && (!team[i] || IsClearlyBetter(*rival, *team[i], position)))
        {
            if (team[i])
                undecided.push_back(team[i]);
            team[i] = rival;
        }
        if (team[i])
            GiveStatus(team[i], SquadStatus::FirstString, undecided);
    }
    return team;
}

void PickReserves(const Eleven& positions, std::vector<Player*>& undecided)
{
    for (const PlayingPosition position : ReservePositionsOf(positions))
        if (Player* cover = BestOf(undecided, [position](const Player& player) { return Plays(player, position); }))
            GiveStatus(cover, SquadStatus::Reserves, undecided);
}
}

void SquadController::UpdateSquadStatuses(bool setSquadNumbers)
{
    const bool renumber = setSquadNumbers || std::ranges::count(_allPlayers, 0, &Player::_shirtNumber) > 0;
    std::vector<Player*> undecided = _allPlayers;
    for (Player* player : FindUnwantedPlayers(_allPlayers))
        GiveStatus(player, SquadStatus::Surplus, undecided);

    const Eleven positions = PositionsOf(_club->GetStaffMember(StaffType::Manager)->_preferredFormation);
    const FirstTeam firstTeam = PickFirstTeam(positions, undecided);
    PickReserves(positions, undecided);
    for (Player* player : undecided)
        player->_squadStatus = player->GetAge() > kOldestProspect ? SquadStatus::Surplus : SquadStatus::Prospects;

    if (renumber)
        NumberSquad(*this, positions, firstTeam);
}

/// In a full squad the manager has no use for grown men who behave badly, unless they are far above the others. The
/// stricter he is, the sooner he drops them.
std::vector<Player*> SquadController::FindUnwantedPlayers(const std::vector<Player*>& squadPlayers) const
{
    constexpr std::size_t kFullSquad = 23;
    constexpr float kTolerable = 10;
    const Staff* manager = _club->GetStaffMember(StaffType::Manager);
    if (squadPlayers.size() < kFullSquad || !manager || manager->_staffID < 1)
        return {};

    const int squadRating = GetClubRating();
    const float patience = 10.0f / std::max<float>(manager->_personality, 1);
    std::vector<Player*> unwanted;
    std::ranges::copy_if(squadPlayers, std::back_inserter(unwanted), [&](const Player* player) {
        const float talent = std::max(player->GetRoundedOverallRating() - squadRating, 0) * 0.5f;
        return player->GetAge() > kOldestProspect && patience + talent + player->_behaviour / 3.5f < kTolerable;
    });
    return unwanted;
}
