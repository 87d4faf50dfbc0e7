#include "career/jobs/job_offer.h"

#include "career/interview_type.h"
#include "finance/board/job_terms.h"
#include "finance/finance_controller.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

/// All that the calculation of the budgets writes.
static auto BudgetsOf(FinanceController& accounts)
{
    return std::tie(accounts._supplementaryMoney, accounts._tvMoney, accounts._wageBudget, accounts._directorSalary,
                    accounts._additionalBudgetFromFunds, accounts._transferBudget, accounts._initialTransferBudget);
}

JobOffer JobOffer::At(Club& club, bool anyClubMode)
{
    if (anyClubMode)
        return {.hitTargetBonus = GetHitTargetBonusCalc(club, true)};
    return {GetMonthlyWageCalc(club), GetWinBonusCalc(club), GetHitTargetBonusCalc(club, false),
            GetSigningOnBonusCalc(club, MyClub(), MyClub() ? User().GetTimeInCurrentJob() : 0)};
}

JobBudgets::JobBudgets(Club& club, InterviewType type)
    : _accounts(*club._financeController), _real(BudgetsOf(_accounts))
{
    if (!MyClub() && type == InterviewType::AnyClub && !KeepPromise(club))
        _accounts.CalculateBudgets(BudgetsFor::AnyClubJob);
}

JobBudgets::~JobBudgets() { BudgetsOf(_accounts) = _real; }

void JobBudgets::PromiseAnyClub(Club& club)
{
    const JobBudgets shown(club, InterviewType::AnyClub);
    promises[{&club, DateManager::gameDate}] = BudgetsOf(shown._accounts);
}

bool JobBudgets::KeepPromise(Club& club)
{
    const auto promise = promises.find({&club, DateManager::gameDate});
    if (promise == promises.end())
        return false;
    BudgetsOf(*club._financeController) = promise->second;
    return true;
}
