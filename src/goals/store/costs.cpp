#include "engine/core/numbers.h"
#include "goals/store/coaching_badge.h"
#include "goals/store/price_list.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>

namespace
{
/// The further somebody has outgrown the club, the more it takes to keep him.
int RenewalCost(int rating) { return std::clamp(rating - (MyClub() ? MyClub()->GetClubRating() : 0), 0, 5) + 2; }

/// An agent wants a point for each by which his client is too good for the club, and one for himself.
template <class Client>
int Bribe(int rating, const Client& client)
{
    const int appeal = MyClub() ? engine::Truncate(std::ceil(client.GetAttractiveness(MyClub()))) : 0;
    return std::max(rating + 1 - appeal, 1);
}

int ExpeditingCost(const Player* player, PlayerScoutReportType type)
{
    constexpr int kMost = 3;
    for (const PlayerScoutReport& report : TransferMarket::GetScoutReportList())
        if (player && report.playerID == player->_pID && report.reportType == type && report.daysRemaining > 0)
            return std::min(report.daysRemaining, kMost);
    return 0;
}
}

/// The price of the badge that his course leads to.
int StoreManager::GetStaffTrainingPrice(Staff* staff)
{
    return staff ? CoachingBadge::GetBadgeCost(Staff::GetCoachingLevelFromRating(staff->GetRating() + 10)) : 0;
}

int StoreManager::GetPlayerRehabPrice(const Player* player)
{
    return RehabPrice(player->GetEstimatedDaysLeftUntilRecovery());
}

/// The further the scout has to travel, the dearer.
int StoreManager::GetPotentialReportCost(const Player* player)
{
    if (!player || !MyClub())
        return 0;
    if (player->GetClub() == MyClub() || player->IsAcademyPlayer())
        return 400;
    const Country country = player->GetClub() ? player->GetClub()->GetCountry() : player->_countryID;
    return country == MyClub()->GetCountry() ? 800 : 1200;
}

int StoreManager::GetDPCostForAgentApproach(bool playerNotStaffAgent, int agent, int playerOrStaffID)
{
    Club* club = MyClub();
    if (playerNotStaffAgent)
    {
        const Player* player = DataManager::Instance()->FindPlayer(playerOrStaffID);
        if (!player)
            return 0;
        const bool isOurs =
            club && (player->GetClub() == club || club->_squadController->IsLoanedOutFromThisClub(player));
        return isOurs ? GetPersuadeContractRenewCost(player) : GetAgentBribeCost(agent, player);
    }
    const Staff* staff = DataManager::Instance()->FindStaff(playerOrStaffID);
    if (!staff || !club)
        return 0;
    if (staff->GetClub() == club)
        return GetPersuadeContractRenewCost(staff);
    return staff->AreFacilitiesGoodEnoughForStaff(club) ? GetAgentBribeCost(agent, staff)
                                                        : GetPersuadeFacilitiesGoodEnoughCost(staff);
}

int StoreManager::GetPersuadeContractRenewCost(const Player* player)
{
    return RenewalCost(player->GetRoundedOverallRating());
}

int StoreManager::GetPersuadeContractRenewCost(const Staff* staff) { return RenewalCost(staff->GetRating()); }

int StoreManager::GetAgentBribeCost(int, const Player* player)
{
    return Bribe(player->GetRoundedOverallRatingWithPotential(), *player);
}

int StoreManager::GetAgentBribeCost(int, const Staff* staff) { return Bribe(staff->GetRating(), *staff); }

int StoreManager::GetBackManagerCost(const Club* club) { return std::max<int>(club->_boardStyle, 3) - 1; }

/// Whoever picks the side names captain and takers for nothing; the boardroom has to overrule him.
int StoreManager::GetSetCaptainCost() { return IsFootballRole(User().userRole) ? 0 : 2; }
int StoreManager::GetSetPenaltyTakerCost() { return IsFootballRole(User().userRole) ? 0 : 1; }

int StoreManager::GetSoftRestartDpCost() { return std::clamp(User().GetDPBalance() / 2, 0, 6) + 2; }

int StoreManager::GetExpeditePotentialReportCost(const Player* player)
{
    return ExpeditingCost(player, PlayerScoutReportType::PotentialReport);
}

int StoreManager::GetExpediteScoutReportCost(const Player* player)
{
    return ExpeditingCost(player, PlayerScoutReportType::ScoutReport);
}

/// Half of what the club is rated above the user.
int StoreManager::GetPersuadeClubForManagementRoleCost(Club* club)
{
    return std::max((club->GetClubRating() - engine::Truncate(User().GetRating())) / 2, 2);
}

void StoreManager::GetPersuadePlayerToBeFitCost(const Player*, int& coinCost, int& dpCost)
{
    coinCost = 0;
    dpCost = 1;
}
