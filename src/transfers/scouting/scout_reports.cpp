#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "staff/staff_controller.h"
#include "transfers/transfer_market.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <algorithm>

namespace
{
Staff* MyStaff(StaffType role) { return MyClub() ? MyClub()->GetStaffMember(role) : nullptr; }

auto IsAbout(int playerID, PlayerScoutReportType type)
{
    return [=](const PlayerScoutReport& report) { return report.playerID == playerID && report.reportType == type; };
}

void Complete(PlayerScoutReport& report)
{
    report.daysRemaining = 0;
    Player* player = DataManager::Instance()->FindPlayer(report.playerID);
    if (!player)
        return;
    if (report.reportType == PlayerScoutReportType::ScoutReport)
        return TransferMarket::SendScoutingCompleteEmail(player);
    player->PotentialScouted();
    if (!MailManager::DoesMailForPlayerExist(MailType::ScoutReportComp, player))
        TransferMarket::SendScoutingPotentialCompleteEmail(player, report.staffRole);
}

/// Anybody but the overseas scout charges for the journey.
bool NeedsJourney(const Player* player, StaffType scoutRole)
{
    return TransferMarket::IsOverseasPlayer(player) && scoutRole != StaffType::OverseasScout;
}
}

void TransferMarket::AddScoutReport(int playerID, PlayerScoutReportType type, StaffType scoutsRole, int duration)
{
    scoutReports.push_back({playerID, duration, type, scoutsRole});
    Player* player = DataManager::Instance()->FindPlayer(playerID);
    if (player && type == PlayerScoutReportType::PotentialReport && duration == 0)
        player->PotentialScouted();
    OnScoutReportCreated.Raise();
}

void TransferMarket::UpdateScoutReports()
{
    for (PlayerScoutReport& report : scoutReports)
        if (report.daysRemaining > 0 && --report.daysRemaining == 0)
            Complete(report);
}

void TransferMarket::ExpediteScoutingReport(int playerID, PlayerScoutReportType type)
{
    for (PlayerScoutReport& report : scoutReports)
        if (IsAbout(playerID, type)(report))
            Complete(report);
}

bool TransferMarket::IsScoutReportInProgress(int playerID, PlayerScoutReportType type)
{
    return std::ranges::any_of(scoutReports, [&](const PlayerScoutReport& report) {
        return IsAbout(playerID, type)(report) && report.daysRemaining > 0;
    });
}

/// Who knows his potential knows the rest.
bool TransferMarket::IsScoutReportAvailable(int playerID, PlayerScoutReportType type)
{
    return std::ranges::any_of(scoutReports, [&](const PlayerScoutReport& report) {
        return report.playerID == playerID && report.daysRemaining < 1 &&
               (report.reportType == type || report.reportType == PlayerScoutReportType::PotentialReport);
    });
}

int TransferMarket::GetRemainingScoutingReportDuration(int playerID, PlayerScoutReportType type)
{
    const auto report = std::ranges::find_if(scoutReports, IsAbout(playerID, type));
    return report == scoutReports.end() ? 0 : report->daysRemaining;
}

void TransferMarket::RemoveScoutReportForRetiredPlayer(int playerID)
{
    std::erase_if(scoutReports, [&](const PlayerScoutReport& report) { return report.playerID == playerID; });
}

void TransferMarket::SendScoutingCompleteEmail(Player* player)
{
    const bool isOverseasScouts = IsOverseasPlayer(player) && MyStaff(StaffType::OverseasScout);
    SendScoutingPotentialCompleteEmail(player, isOverseasScouts ? StaffType::OverseasScout : StaffType::HeadScout);
}

void TransferMarket::SendScoutingPotentialCompleteEmail(Player* player, StaffType scoutingStaff)
{
    if (const Staff* scout = player ? MyStaff(scoutingStaff) : nullptr)
        Letter{.kind = MailType::ScoutReportComp,
               .sender = scout->_name,
               .player = player,
               .urgency = Urgency::None,
               .expiry = 5}
            .Send();
}

bool TransferMarket::IsOverseasPlayer(const Player* player)
{
    return player && player->GetClub() && MyClub() && player->GetClub()->_countryID != MyClub()->_countryID;
}

/// Better facilities make reports cheaper.
int TransferMarket::GetScoutReportCost(const Player* player, StaffType scoutRole)
{
    if (!player || !MyStaff(scoutRole))
        return 0;
    const int level = MyClub()->_scoutingLevel;
    return 100 + (level > 0 ? 600 / level : 0) + (NeedsJourney(player, scoutRole) ? 200 : 0);
}

int TransferMarket::GetScoutReportCashBundleCost(const Player* player, StaffType scoutRole)
{
    if (!player || !MyStaff(scoutRole))
        return 0;
    return NeedsJourney(player, scoutRole) ? 2 : 1;
}

/// Both reports at once cost what each does, and take half the time.
void TransferMarket::GetScoutReportAndPotentialCost(const Player* player, StaffType scoutRole, int& cost, int& duration)
{
    cost = duration = 0;
    if (!player || !MyClub())
        return;
    int expeditedCost = 0;
    float expeditedDays = 0;
    MyClub()->_staffController->GetPotentialReportDetails(*player, cost, duration, expeditedCost, expeditedDays);
    cost += GetScoutReportCashBundleCost(player, scoutRole);
    duration /= 2;
}
