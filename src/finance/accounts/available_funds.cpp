#include "finance/accounts/available_funds.h"

#include "finance/finance_controller.h"
#include "finance/money.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

int FundsAvailableAt(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    if (User().userRole != UserRole::Chairman)
        return accounts.GetProjectedSurplusDeficit();
    return &club == MyClub()
               ? Money::Sum(accounts._balance, accounts.GetCurrentWeekPending(), User().GetOverDraftLimit())
               : accounts._balance;
}
