#include "finance/accounts/available_funds.h"

#include "finance/finance_controller.h"
#include "finance/money.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

/// A club pays the user three times what other boards allow for a director, and hires a physio, a scout and three more
/// with him: how good they are isn't known yet, so only the least wage counts.
static int CostOfHiringUser(const FinanceController& accounts)
{
    constexpr int kPeopleWithHim = 5;
    const int eachWeek = 2 * accounts._directorSalary + kPeopleWithHim * Staff::minStaffWage;
    return Money::Times(eachWeek, DateManager::GetWeeksUntilEndOfSeason());
}

int FundsAvailableAt(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    if (User().userRole != UserRole::Chairman)
        return Money::Less(accounts.GetProjectedSurplusDeficit(), &club == MyClub() ? 0 : CostOfHiringUser(accounts));
    return &club == MyClub()
               ? Money::Sum(accounts._balance, accounts.GetCurrentWeekPending(), User().GetOverDraftLimit())
               : accounts._balance;
}
