#include "finance/accounts/available_funds.h"

#include "engine/core/numbers.h"
#include "finance/accounts/running_costs.h"
#include "finance/finance_controller.h"
#include "finance/money.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "staff/summer_review.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/settlement_days.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

/// A club pays the user three times what other boards allow for a director.
static int DirectorsPayAt(const Club& club)
{
    return Utils::RoundFigure(3.0f * club._financeController->_directorSalary);
}

/// As his contract will hold it.
static int ManagersPayAt(const Club& club)
{
    return engine::Truncate(Utils::RoundToSignificantFigure(2.0f * club._financeController->GetAverageWage()));
}

int WeeklyRiseForUser(const Club& club)
{
    const int rise = Money::Less(DirectorsPayAt(club), club._financeController->_directorSalary);
    if (!IsFootballRole(User().userRole))
        return rise;
    const Staff* predecessor = club.GetStaffMember(StaffType::Manager);
    return Money::Sum(rise, Money::Less(ManagersPayAt(club), predecessor ? predecessor->Wage() : 0));
}

/// His support staff come with him.
static int WeeklyCostOfHiringUser(const Club& club)
{
    return Money::Sum(WeeklyRiseForUser(club), club._staffController->GetLikelyWagesOfSupportStaffToCome());
}

int UsersPayAt(const Club& club)
{
    const int asManager = IsFootballRole(User().userRole) ? ManagersPayAt(club) : 0;
    return Money::Sum(DirectorsPayAt(club), asManager);
}

int FundsAvailableAt(const Club& club)
{
    if (User().userRole != UserRole::Chairman)
        return FundsOfPostAt(club);
    const FinanceController& accounts = *club._financeController;
    return &club == MyClub()
               ? Money::Sum(accounts._balance, PendingAfterRunningCosts(accounts), User().GetOverDraftLimit())
               : accounts._balance;
}

int FundsOfPostAt(const Club& club)
{
    const int wagesToCome = &club == MyClub() ? 0 : WeeklyCostOfHiringUser(club);
    return Money::Less(club._financeController->GetProjectedSurplusDeficit(),
                       Money::Times(wagesToCome, DateManager::GetWeeksUntilEndOfSeason()));
}

int WeeklyWagesAt(const Club& club)
{
    return Money::Sum(club._financeController->GetTotalWageBill(true),
                      &club == MyClub() ? 0 : WeeklyCostOfHiringUser(club));
}

int WeeklyWagesFrom(const Club& club, int sum)
{
    const double bonus = &club == MyClub() ? std::max(User().hittingTargetBonus, 0.0f) : 0;
    return engine::Truncate(sum / (Money::kWeeks * (1 + bonus)));
}

int WeeklyWageBudgetAt(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const int left = Money::Less(accounts.GetTotalWageBudget(), accounts.GetProjectedAnnualWage());
    return Money::Sum(accounts.GetTotalWageBill(true), WeeklyWagesFrom(club, left));
}

int WagesOfLeaversAt(const Club& club, const Player* whoStays)
{
    int wages = 0;
    for (const Player* player : club._squadController->_allPlayers)
    {
        const Date leaves = std::max(player->_contractEndDate, DateManager::gameDate);
        if (player != whoStays)
            Money::Add(wages,
                       Money::Times(player->Wage(), CountSettlementDays(leaves, DateManager::GetEndOfSeasonDate())));
    }
    return wages;
}

int LeftBesideWagesAt(const Club& club)
{
    const int staff = Money::Times(StaffPayToComeWithDivision(club), DateManager::GetWeeksUntilEndOfSeason());
    return Money::Sum(Money::Less(club._financeController->GetProjectedSurplusDeficit(), staff),
                      WagesOfLeaversAt(club));
}

int WagesBeyondBudgetsAt(const Club& club) { return std::max(-LeftBesideWagesAt(club), 0); }
