#include "finance/raise_finances.h"

#include "engine/core/numbers.h"
#include "finance/finance_controller.h"
#include "finance/season_projection.h"
#include "messages/ticker_tape_list.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
/// Each step down in health costs five percent more.
LoanTerms Loan(const Club& club, float thresholds, int leastPercent, int fee, int months)
{
    const FinanceController& accounts = *club._financeController;
    const int amount = Utils::RoundFigure(accounts.GetThreshold() * thresholds);
    const int percent = leastPercent + 5 * accounts._financialHealth;
    return {amount, InterestOnLoan(amount, percent), percent, fee, months};
}

int WithInterest(int amount, int percent) { return Money::Sum(amount, InterestOnLoan(amount, percent)); }

bool IsInTrouble(int warnings)
{
    const UserMessageData& state = User().userMessageData;
    return state.OverdraftWarningsTriggered >= warnings || state.IsInAdministration();
}

void OfferMoneyForCoins(TickerTapePanelType talk, void (RUDUser::*details)(int& coins, int& money), int isBillionaires)
{
    int coins = 0, money = 0;
    std::invoke(details, User(), coins, money);
    TickerTapeList::NewMessage(MyClub(), talk, "Decline", "ButtonOkay", TickerTapeList::kFirst, coins, money,
                               isBillionaires);
}
}

int InterestOnLoan(int instalment, int percent) { return Money::Held(std::int64_t{instalment} * percent / 100); }

int LoanTerms::TotalRepayable() const { return Money::Sum(amount, interest); }
int LoanTerms::MonthlyRepayment() const { return Money::Shared(Money::Sum(amount, term, -1), term); }
int LoanTerms::MonthlyPayment() const { return WithInterest(MonthlyRepayment(), interestPercentage); }

LoanTerms RaiseFinances::GetShortLoanDetails(const Club* forClub) { return Loan(*forClub, 1.5f, 10, 8000, 12); }
LoanTerms RaiseFinances::GetLongLoanDetails(const Club* forClub) { return Loan(*forClub, 3, 20, 12'000, 18); }

bool RaiseFinances::TakeLoan(const LoanTerms& loan)
{
    if (!User().SpendCoins(loan.fee))
        return false;
    User().SetupBankLoan(loan.amount, loan.TotalRepayable(), loan.MonthlyRepayment(), loan.interestPercentage);
    return true;
}

RaiseFinances::RunningLoan RaiseFinances::GetRunningLoan()
{
    const RUDUser& user = User();
    const int left = user._bankLoanOutstanding, payment = user._bankLoanMonthlyPayment;
    return {WithInterest(left, user._bankLoanInterestRate), Money::Shared(Money::Sum(left, payment, -1), payment),
            WithInterest(std::min(payment, left), user._bankLoanInterestRate)};
}

/// A club in the best of health needs none, and one that was lately in administration gets none.
bool RaiseFinances::CanApplyForOverdraft()
{
    return MyClub() && User()._overdraftLimit < 1 && MyClub()->_financeController->_financialHealth != 1 &&
           User().userMessageData.OverdraftDefaultStatus < 1;
}

/// One at a time, for a club that is in the red or will end the season with half its overdraft used.
bool RaiseFinances::CanApplyForLoan()
{
    const RUDUser& user = User();
    if (!MyClub() || user._bankLoanOutstanding > 0 || user.userMessageData.IsInAdministration())
        return false;
    const FinanceController& accounts = *MyClub()->_financeController;
    const int overdraft = user._overdraftLimit > 0 ? user._overdraftLimit : accounts.GetOverdraftLimit();
    return accounts._balance < 0 || SeasonProjection::Of(*MyClub()).closingBalance < -std::max(overdraft / 2, 0);
}

bool RaiseFinances::IsFundraiserOffered()
{
    return IsInTrouble(2) && !User().userMessageData.FanFundraiserUsedThisSeasonThisSeason;
}

bool RaiseFinances::IsCashInjectionOffered() { return IsInTrouble(3); }

bool RaiseFinances::IsBillionaireOffered()
{
    return !IsInTrouble(2) && User().userMessageData.BillionaireInvestmentsThisSeason < 1;
}

void RaiseFinances::AskForOverdraft()
{
    if (CanApplyForOverdraft())
        TickerTapeList::NewMessage(kBankManager, TickerTapePanelType::BankODApplied, "BtnNo", "BtnYes",
                                   TickerTapeList::kFirst);
}

void RaiseFinances::AskForLoan(bool isLong)
{
    if (CanApplyForLoan())
        TickerTapeList::NewMessage(isLong ? kSecondBankManager : kBankManager, TickerTapePanelType::BankLoanApplied,
                                   "BtnNo", "BtnYes", TickerTapeList::kFirst, isLong);
}

void RaiseFinances::AskForFundraiser()
{
    if (IsFundraiserOffered())
        OfferMoneyForCoins(TickerTapePanelType::FundRaiserConfirm, &RUDUser::GetSupportersFundraiserDetails, -1);
}

void RaiseFinances::AskForCashInjection()
{
    if (IsCashInjectionOffered())
        OfferMoneyForCoins(TickerTapePanelType::CashInjConfirm, &RUDUser::GetPersonalInvestmentDetails, 0);
}

void RaiseFinances::AskForBillionaire()
{
    if (IsBillionaireOffered())
        OfferMoneyForCoins(TickerTapePanelType::CashInjConfirm, &RUDUser::GetChairmanBillionaireInvestmentDetails, 1);
}

bool RaiseFinances::IsTooLateForInvestments()
{
    const Date today = DateManager::gameDate;
    return today >= Date(today.Year(), 5, 1) && today <= Date(today.Year(), 6, 8);
}

bool RaiseFinances::IsTooLateToBuyWithIt() { return DateManager::gameDate.Month() <= May && !TransferMarket::IsOpen(); }

/// Nobody gives money to a club that has as much for transfers as its board would ever allow.
bool RaiseFinances::AreInvestmentsOpen()
{
    if (!MyClub() || IsTooLateForInvestments())
        return false;
    const FinanceController& accounts = *MyClub()->_financeController;
    return accounts.GetRemainingTransferBudget(false) < accounts.GetMaxTransferBudgetForClub();
}

bool RaiseFinances::WouldBillionaireInvest(const Club& club)
{
    constexpr int kFortune = 500'000'000;
    return club._financeController->_balance <= kFortune;
}
