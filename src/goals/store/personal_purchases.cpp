#include "goals/store_manager.h"
#include "squad/development/player_boosts.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
constexpr float kMoraleBoost = 40;
constexpr float kProgrammeGain = 15;

bool IsLaidUp(const Player* player) { return player && player->IsInjured() && player->_fitness < 60; }

/// A report without days of waiting shows his potential at once. The club's own men need no place on the shortlist.
void FilePotentialReport(Player* player, int duration, StaffType scoutRole)
{
    if (duration == 0)
        player->PotentialScouted();
    if (MyClub() && !player->IsAcademyPlayer() && player->GetClub() != MyClub())
        TransferMarket::KeepOnShortlist(player, scoutRole);
}

bool IsUnderWay(const Player* player, PlayerScoutReportType report)
{
    return player && TransferMarket::IsScoutReportInProgress(player->_pID, report);
}
}

/// The old captain is hurt and the manager slighted.
bool StoreManager::PurchaseSetClubCaptain(Player* player)
{
    const Club* club = player ? player->GetClub() : nullptr;
    if (!club || !User().SpendDP(GetSetCaptainCost()))
        return false;
    if (Player* captain = club->_squadController->GetCaptain())
        MoraleManager::AdjustPlayersMorale(captain, -30);
    MoraleManager::AdjustStaffMorale(club->GetStaffMember(StaffType::Manager), -10);
    User().userMessageData.UserSetClubCaptain = player->_pID;
    return true;
}

bool StoreManager::PurchaseSetClubPenaltyTaker(Player* player)
{
    if (!player || !User().SpendDP(GetSetPenaltyTakerCost()))
        return false;
    User().userMessageData.UserSetClubPenaltyTaker = player->_pID;
    return true;
}

bool StoreManager::PurchasePlayerRehab(Player* player)
{
    if (!IsLaidUp(player) || !User().SpendCoins(GetPlayerRehabPrice(player)))
        return false;
    player->HalfDaysToRecovery();
    return true;
}

bool StoreManager::PurchasePersuadePlayerToBeFit(Player* player)
{
    int coins = 0, points = 0;
    GetPersuadePlayerToBeFitCost(player, coins, points);
    if (!IsLaidUp(player) || !User().CanAfford(coins) || !User().CanAffordDP(points))
        return false;
    User().SpendCoins(coins);
    User().SpendDP(points);
    player->_fitness = 70;
    player->_injuryIndex = -1;
    return true;
}

bool StoreManager::PurchasePlayerMoraleBoost(Player* player)
{
    if (!player || !PayFor(PurchaseID::PlayerMoraleBoost))
        return false;
    player->AdjustMorale(kMoraleBoost);
    return true;
}

bool StoreManager::PurchasePlayerPsychologyBoost(Player* player)
{
    constexpr int kBest = PlayerBoosts::kBestAfterPsychology;
    if (!player || !PayFor(PurchaseID::PlayerPsychologyBoost))
        return false;
    player->_behaviour = static_cast<std::uint8_t>(std::min(player->_behaviour + 20, kBest));
    player->_personality = static_cast<std::uint8_t>(std::min(player->_personality + 5, kBest));
    UserMessageData& memory = User().userMessageData;
    if (!memory.HasPlayerHadPsychologyBoostsThisSeason(player->_pID))
        memory.PlayerPsychologyBoostsThisSeason.push_back(player->_pID);
    return true;
}

bool StoreManager::PurchasePlayerGrowthBoost(Player* player)
{
    if (!player || !PayFor(PurchaseID::PlayerGrowthBoost))
        return false;
    User().userMessageData.playersGivenGrowthBoost.push_back(player->_pID);
    return true;
}

bool StoreManager::PurchasePlayerFitnessProgram(Player* player)
{
    if (!player || !PayFor(PurchaseID::PlayerFitnessProgram))
        return false;
    player->_fitness = std::min(player->_fitness + kProgrammeGain, 100.0f);
    return true;
}

bool StoreManager::PurchasePlayerSharpnessProgram(Player* player)
{
    if (!player || !PayFor(PurchaseID::PlayerSharpnessProgram))
        return false;
    player->AdjustMatchSharpness(kProgrammeGain);
    return true;
}

bool StoreManager::PurchaseStaffTraining(Staff* staff) { return User().SpendCoins(GetStaffTrainingPrice(staff)); }

bool StoreManager::PurchaseStaffMoraleBoost(Staff* staff)
{
    if (!staff || !PayFor(PurchaseID::MoraleBoost))
        return false;
    staff->AdjustMorale(kMoraleBoost);
    return true;
}

bool StoreManager::PurchaseScoutReport(Player* player, StaffType scoutRole)
{
    if (!player || !User().SpendCoins(TransferMarket::GetScoutReportCost(player, scoutRole)))
        return false;
    TransferMarket::AddScoutReport(player->_pID, PlayerScoutReportType::ScoutReport, scoutRole, 0);
    TransferMarket::KeepOnShortlist(player, scoutRole);
    return true;
}

bool StoreManager::PurchasePotentialReport(Player* player, int cost, int duration, StaffType staffRole)
{
    if (!player || !User().SpendDP(cost))
        return false;
    FilePotentialReport(player, duration, staffRole);
    return true;
}

bool StoreManager::PurchaseScoutAndPotentialReport(Player* player, int cost, int duration, StaffType staffRole)
{
    if (!player || !User().SpendDP(cost))
        return false;
    TransferMarket::AddScoutReport(player->_pID, PlayerScoutReportType::PotentialReport, staffRole, duration);
    TransferMarket::AddScoutReport(player->_pID, PlayerScoutReportType::ScoutReport, staffRole, duration);
    if (duration == 0)
        TransferMarket::SendScoutingCompleteEmail(player);
    FilePotentialReport(player, duration, staffRole);
    return true;
}

bool StoreManager::PurchaseExpeditePotentialReport(Player* player)
{
    constexpr auto kReport = PlayerScoutReportType::PotentialReport;
    if (!IsUnderWay(player, kReport) || !User().SpendDP(GetExpeditePotentialReportCost(player)))
        return false;
    TransferMarket::ExpediteScoutingReport(player->_pID, kReport);
    return true;
}

/// The scout brings along what he knows of the player's potential.
bool StoreManager::PurchaseExpediteScoutReport(Player* player)
{
    constexpr auto kReport = PlayerScoutReportType::ScoutReport;
    if (!IsUnderWay(player, kReport) || !User().SpendDP(GetExpediteScoutReportCost(player)))
        return false;
    TransferMarket::ExpediteScoutingReport(player->_pID, kReport);
    if (IsUnderWay(player, PlayerScoutReportType::PotentialReport))
        TransferMarket::ExpediteScoutingReport(player->_pID, PlayerScoutReportType::PotentialReport);
    return true;
}
