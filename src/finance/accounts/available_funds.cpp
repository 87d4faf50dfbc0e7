#include "finance/accounts/available_funds.h"

#include "finance/finance_controller.h"
#include "finance/money.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

/// A club pays the user three times what other boards allow for a director.
static int CostOfHiringUser(const FinanceController& accounts)
{
    return Money::Times(2 * accounts._directorSalary, DateManager::GetWeeksUntilEndOfSeason());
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
