#include "finance/accounts/running_costs.h"

#include "finance/finance_controller.h"
#include "world/my_club.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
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

int BalanceToday(const FinanceController& accounts)
{
    return Money::Sum(accounts._balance, std::max(PendingAfterRunningCosts(accounts), accounts._twLoansReceived));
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
    io("seatsGranted", seatsGranted);
}

static ExtraCosts& usersClub = OfCareer<ExtraCosts>("ExtraCosts");
ExtraCosts& ExtraCosts::OfUsersClub() { return usersClub; }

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

void ExtraCosts::CompleteOlderSave()
{
    const Club* club = DataManager::Instance()->FindClub(User()._club);
    if (!club)
        return;
    const FinanceController& accounts = *club->_financeController;
    if (usersClub.seasonTickets == 0)
        EstimateSeasonTickets(accounts);
    const int unexplained =
        Money::Less(accounts._netOperatingCosts, RunningCostsOf(accounts, accounts.GetAnnualRevenue()));
    if (usersClub.netBuilding == 0 && usersClub.netOther == 0 && unexplained > Money::kWeeks)
        usersClub.netOther = unexplained;
}
