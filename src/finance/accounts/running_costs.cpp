#include "finance/accounts/running_costs.h"

#include "engine/core/json.h"
#include "finance/finance_controller.h"
#include "world/my_club.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <utility>

int RunningCostsOf(const FinanceController& accounts, int income)
{
    return Money::Shared(income, accounts.GetOperatingCostsScalar());
}

bool IsSaleLevied(const FinanceController& accounts, int fee)
{
    return Money::Sum(accounts.GetTransferProfitLoss(), fee) > Money::Times(accounts.GetThreshold(), 2);
}

int PendingAfterRunningCosts(const FinanceController& accounts)
{
    return Money::Less(accounts.GetCurrentWeekPending(), RunningCostsOf(accounts, accounts.GetCurrentWeekRevenue()));
}

ExtraCosts& ExtraCosts::OfUsersClub()
{
    static ExtraCosts& costs = OfCareer<ExtraCosts>();
    return costs;
}

void ExtraCosts::PayBuilders(int amount)
{
    MyClub()->_financeController->AccrueOperatingCosts(amount);
    Money::Add(OfUsersClub().twBuilding, amount);
}

void ExtraCosts::Settle(int all)
{
    ExtraCosts& costs = OfUsersClub();
    costs.lwBuilding = std::exchange(costs.twBuilding, 0);
    costs.lwOther = Money::Less(all, costs.lwBuilding);
    Money::Add(costs.netBuilding, costs.lwBuilding);
    Money::Add(costs.netOther, costs.lwOther);
}

void ExtraCosts::StartNewSeason() { OfUsersClub() = {.twBuilding = OfUsersClub().twBuilding}; }

void ExtraCosts::EstimateSeasonTickets(const FinanceController& accounts)
{
    OfUsersClub().seasonTickets = Money::Times(accounts.GetDefaultSeasonTicketPrice(), accounts._seasonTicketSales);
}

template <class Archive>
void ExtraCosts::JsonFields(Archive& io)
{
    io("buildingThisWeek", twBuilding);
    io("buildingLastWeek", lwBuilding);
    io("buildingThisSeason", netBuilding);
    io("otherLastWeek", lwOther);
    io("otherThisSeason", netOther);
    io("seasonTickets", seasonTickets);
}

bool ExtraCosts::Save() { return DataManager::Instance()->WriteDataFile(kFileName, engine::ToJson(OfUsersClub())); }

/// Of an older save one only knows what the season's income doesn't explain, but for the pence of each week. Some that
/// kept the rest lack the season tickets.
void ExtraCosts::Load()
{
    OfUsersClub() = {};
    DataManager* data = DataManager::Instance();
    const bool isKept = engine::Files::Exists(data->GlobalFilePath + kFileName);
    if (isKept)
        engine::FromJson(data->ReadTextFile(kFileName), OfUsersClub());
    const Club* club = data->FindClub(User()._club);
    if (!club)
        return;
    const FinanceController& accounts = *club->_financeController;
    if (OfUsersClub().seasonTickets == 0)
        EstimateSeasonTickets(accounts);
    if (isKept)
        return;
    const int unexplained =
        Money::Less(accounts._netOperatingCosts, RunningCostsOf(accounts, accounts.GetAnnualRevenue()));
    if (unexplained > Money::kWeeks)
        OfUsersClub().netOther = unexplained;
}
