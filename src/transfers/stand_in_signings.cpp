#include "engine/core/pending.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kBelowClub = 8, kAboveClub = 3;
constexpr int kTooOld = 32;

/// The best free agent for the position who is about the club's class; they are ordered by class. `Count` is any
/// position.
Player* FindFor(Club& club, PlayingPosition position, const std::vector<Player*>& freeAgents)
{
    const float rating = static_cast<float>(club.GetClubRating());
    const auto found = std::ranges::find_if(freeAgents, [&](Player* player) {
        return player->_clubID == Club::FREE_AGENT && player->_overall < rating + kAboveClub &&
               player->_overall > rating - kBelowClub && player->IsSuitableForRole(position, false) &&
               player->GetAge() < kTooOld && club.CanClubSignPlayer(*player) == ForeignPlayerPolicy::NoRestriction;
    });
    return found == freeAgents.end() ? nullptr : *found;
}

/// First the gaps of two sides, then whoever makes the squad complete.
void FillSquad(Club& club, const std::vector<Player*>& freeAgents)
{
    SquadController& squad = *club._squadController;
    const int size = squad.GetDefaultTargetSquadSize();
    const auto sign = [&](PlayingPosition position) {
        Player* player = squad.GetPlayerCount() < size ? FindFor(club, position, freeAgents) : nullptr;
        if (player)
            squad.Hire(player, player->GetWageEstimateForClub(&club, false), 0, -1, -1);
        return player != nullptr;
    };
    std::vector<Player*> players = squad._allPlayers;
    const FormationID formation = club.GetStaffMember(StaffType::Manager)->_preferredFormation;
    for (const PlayingPosition position : SquadController::GetRequirementsFromPlayers(formation, players, 0))
        sign(position);
    while (sign(PlayingPosition::Count))
        continue;
}
}

/// Players don't move between clubs yet. When a window closes, computer clubs fill their gaps with free agents, the
/// best clubs first.
void TransferMarket::ProcessOffers(bool endOfWindow)
{
    PENDING("transfers between clubs");
    if (!endOfWindow)
        return;
    std::vector<Player*> freeAgents = DataManager::Instance()->PlayersOfClub(Club::FREE_AGENT);
    std::ranges::stable_sort(freeAgents, std::greater(), &Player::_overall);
    std::vector<Club*> clubs = DataManager::Instance()->Clubs;
    std::erase(clubs, MyClub());
    std::ranges::stable_sort(clubs, std::greater(), &Club::GetClubRating);
    for (Club* club : clubs)
        FillSquad(*club, freeAgents);
}
